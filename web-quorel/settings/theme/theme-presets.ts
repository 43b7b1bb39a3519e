/**
 * Holds the color pairs offered as ready-made themes; a name is both the React key and the
 * accessible label of its chip, so it must be unique.
 */
export interface ThemePreset {
    name: string
    backgroundColor: string
    accentColor: string
}

/**
 * Backgrounds must stay dark, since submitUiSettingsForm refuses a brightness of 127.5 or more.
 */
export const THEME_PRESETS: ThemePreset[] = [
    { name: "Tovarin", backgroundColor: "#070707", accentColor: "#6152df" },
    { name: "Midnight", backgroundColor: "#000", accentColor: "#5649bb" },
    { name: "Deep purple", backgroundColor: "#0a050d", accentColor: "#8659c9" },
    { name: "Desert flower", backgroundColor: "#090e11", accentColor: "#c08b57" },
    { name: "Pink", backgroundColor: "#0f060c", accentColor: "#bb5889" },
    { name: "Sun", backgroundColor: "#0b0803", accentColor: "#c17e21" },
    { name: "JJK", backgroundColor: "#0c0d10", accentColor: "#8c1d1d" },
    { name: "Rainforest", backgroundColor: "#050d0c", accentColor: "#1d975a" },
]
