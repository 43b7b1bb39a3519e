/** Addresses whose screens are still to be built. Until then each says that there is no such page. */
export const MISSING_SCREENS = ["/extensions/playground", "/custom-sources"]
