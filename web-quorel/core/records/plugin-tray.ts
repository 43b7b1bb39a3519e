export interface PluginTrayBadge {
    /** 0 for none. */
    badgeNumber: number
    badgeIntent: string
}

/** A plugin's icon in the tray. */
export interface PluginTrayIconData extends PluginTrayBadge {
    extensionId: string
    extensionName: string
    iconUrl: string
    /** It has a panel. */
    withContent: boolean
    /** The panel is a sheet at the bottom, not a popover. */
    isDrawer: boolean
    tooltipText: string
    /** Lengths for style sheets, also by `calc()`. */
    width: string
    minHeight: string
}
