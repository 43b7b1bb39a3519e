import { HighlightStyle, syntaxHighlighting } from "@codemirror/language"
import { tags } from "@lezer/highlight"
import { EditorView } from "@uiw/react-codemirror"

const surface = EditorView.theme(
    {
        "&": { color: "var(--foreground)", backgroundColor: "transparent", fontSize: "0.8125rem" },
        "&.cm-focused": { outline: "none" },
        ".cm-scroller": { fontFamily: "ui-monospace, monospace", lineHeight: "1.6" },
        ".cm-content": { padding: "0.75rem 0", caretColor: "var(--foreground)" },
        ".cm-line": { padding: "0 0.75rem" },
        ".cm-cursor": { borderLeftColor: "var(--foreground)" },
        ".cm-placeholder": { color: "var(--color-muted)" },
        ".cm-gutters": { color: "var(--muted)", backgroundColor: "transparent", border: "none" },
        ".cm-activeLine, .cm-activeLineGutter": { backgroundColor: "transparent" },
        "&.cm-focused .cm-activeLine, &.cm-focused .cm-activeLineGutter": { backgroundColor: "var(--subtle)" },
        "&.cm-focused .cm-activeLineGutter": { color: "var(--foreground)" },
        ".cm-selectionBackground, &.cm-focused > .cm-scroller > .cm-selectionLayer .cm-selectionBackground": {
            backgroundColor: "rgb(var(--color-brand-500) / 0.35)",
        },
        ".cm-selectionMatch": { backgroundColor: "var(--subtle-highlight)" },
        "&.cm-focused .cm-matchingBracket": { backgroundColor: "var(--subtle-highlight)", outline: "none" },
        ".cm-foldPlaceholder": { border: "none", color: "var(--muted)", backgroundColor: "var(--subtle-highlight)" },
        ".cm-tooltip": {
            overflow: "hidden",
            border: "1px solid var(--border)",
            borderRadius: "0.5rem",
            backgroundColor: "var(--media-card-popup-background)",
        },
        ".cm-tooltip-autocomplete > ul": { fontFamily: "inherit" },
        ".cm-tooltip.cm-tooltip-autocomplete > ul > li": { padding: "0.25rem 0.5rem" },
        ".cm-tooltip.cm-tooltip-autocomplete > ul > li[aria-selected]": {
            color: "var(--foreground)",
            backgroundColor: "var(--subtle-highlight)",
        },
    },
    { dark: true },
)

const syntax = HighlightStyle.define([
    { tag: tags.comment, color: "var(--zinc)", fontStyle: "italic" },
    { tag: [tags.keyword, tags.modifier, tags.operatorKeyword], color: "var(--purple)" },
    { tag: [tags.tagName, tags.className, tags.labelName, tags.typeName], color: "var(--amber)" },
    { tag: [tags.propertyName, tags.variableName], color: "var(--blue)" },
    { tag: [tags.string, tags.special(tags.string)], color: "var(--green)" },
    { tag: [tags.number, tags.unit, tags.color, tags.bool, tags.atom], color: "var(--cyan)" },
    { tag: [tags.punctuation, tags.separator, tags.bracket, tags.operator], color: "var(--slate)" },
    { tag: tags.invalid, color: "var(--red)" },
])

export const CODE_THEME = [surface, syntaxHighlighting(syntax)]
