import { storedAtom } from "@/core/state/stored-atom"

/** The repository that the marketplace lists. Empty for the server's own one. */
export const marketplaceUrlAtom = storedAtom("marketplace-url", "")
