/** A node of a tree, as the page that owns the tree builds it. */
export interface TreeNode {
  id?: string;
  /** The parent's id; "0" for the nodes directly under the root. */
  pId?: string;
  text: string;
  children?: TreeNode[];
  collapsed?: boolean;
  isShow?: boolean;
  selected?: boolean;
  circle?: boolean;
  /** What has been chosen under this node; its number is shown. */
  selectedItemList?: unknown[];
  /** Icons while collapsed and while expanded. */
  src?: string;
  activeSrc?: string;
}

/** A node of a tree that one is chosen from. */
export interface treeItem {
  id: string;
  name: string;
  children?: treeItem[];
  /** Folded or open when the tree is shown; else it is open down to the chosen node. */
  collapsed?: boolean;
  /** What has been chosen under it, if that is counted. */
  selectedItemList?: unknown[];
}
