import { storedAtom } from "@/core/state/stored-atom"

/** URL of the repository whose extensions the marketplace shows. Empty for the server's default repository. */
export const marketplaceUrlAtom = storedAtom("marketplace-url", "")
