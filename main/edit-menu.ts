import { BrowserWindow, type ContextMenuParams, Menu, type WebContents } from "electron"

export function showEditableContextMenu(page: WebContents, { isEditable, editFlags }: ContextMenuParams) {
    if (!isEditable) return
    const menu = Menu.buildFromTemplate([
        { role: "undo", label: "Undo", enabled: editFlags.canUndo },
        { role: "redo", label: "Redo", enabled: editFlags.canRedo },
        { type: "separator" },
        { role: "cut", label: "Cut", enabled: editFlags.canCut },
        { role: "copy", label: "Copy", enabled: editFlags.canCopy },
        { role: "paste", label: "Paste", enabled: editFlags.canPaste },
        { role: "selectAll", label: "Select All", enabled: editFlags.canSelectAll },
    ])
    menu.popup({ window: BrowserWindow.fromWebContents(page) ?? undefined })
}
