import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { ExtensionPlaygroundEditor } from "./extension-playground-editor"

/** Lets extension authors run individual methods of their code. */
export function ExtensionPlaygroundPage() {
    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper className="px-gutter pt-4 pb-4">
                <ExtensionPlaygroundEditor />
            </PageWrapper>
        </>
    )
}
