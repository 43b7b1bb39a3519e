import { unifiedMergeView } from "@codemirror/merge"
import { EditorView, type Extension } from "@uiw/react-codemirror"

/** Returns an editor extension that highlights the changes since `original`, an earlier version of the text. */
export function compareCode(original: string): Extension {
    return [
        unifiedMergeView({ original, gutter: true, mergeControls: false, allowInlineDiffs: true }),
        EditorView.theme({
            "&.cm-merge-b .cm-changedText": { background: "rgb(100 160 128 / 0.1)" },
            "&.cm-merge-b .cm-changedLine, .cm-inlineChangedLine": { backgroundColor: "rgb(100 160 128 / 0.06)" },
        }),
    ]
}
