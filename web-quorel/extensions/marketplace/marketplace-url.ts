import { storedAtom } from "@/core/state/stored-atom"

/** URL of the repository that the marketplace lists. Empty for the server's default repository. */
export const marketplaceUrlAtom = storedAtom("marketplace-url", "")
