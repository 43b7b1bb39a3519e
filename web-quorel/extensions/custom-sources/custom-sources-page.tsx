import { useAtom } from "jotai"
import { ArrowLeft, LibraryBig, Search } from "lucide-react"
import { type FormEvent, useEffect } from "react"
import { useCustomSourceListAnime, useCustomSourceListManga } from "@/core/api/custom-source"
import { useListCustomSourceExtensions } from "@/core/api/extensions"
import { useRouter, useSearchParams } from "@/core/navigation/router"
import type { EntryType } from "@/core/records/list-entry"
import { BUTTON_STYLES, Button } from "@/ui/feedback/button"
import { EmptyNote } from "@/ui/feedback/empty-note"
import { LoadingSpinner } from "@/ui/feedback/loading-spinner"
import { RequestContent } from "@/ui/feedback/request-content"
import { Select } from "@/ui/fields/select"
import { toOption } from "@/ui/fields/select-option"
import { TextInput } from "@/ui/fields/text-input"
import { useResettingState } from "@/ui/foundation/use-resetting-state"
import { CustomLibraryBanner } from "@/ui/layout/custom-library-banner"
import { PageWrapper } from "@/ui/layout/page-wrapper"
import { AppLink } from "@/ui/navigation/app-link"
import { CustomSourceResults } from "./custom-source-results"
import {
    type CustomSourcesParams,
    customSourcesParamsAtom,
    customSourcesProviderAtom,
    listSupportedTypes,
} from "./custom-sources-params"

const TYPE_LABELS = { anime: "Anime", manga: "Manga" }

/** Lets the user browse anime and manga from custom sources, which extensions provide. */
export function CustomSourcesPage() {
    const { sources, extension, provider, chooseProvider } = useProvider()
    const [lastParams, setParams] = useAtom(customSourcesParamsAtom)
    const params = lastParams.provider === provider ? lastParams : { ...lastParams, provider, page: 1 }
    const types = listSupportedTypes(extension)
    // The source may not support the type that was selected for the previous source.
    const type = types.includes(params.type) ? params.type : (types[0] as EntryType)
    const changeParams = (changes: Partial<CustomSourcesParams>) => setParams({ ...params, type, page: 1, ...changes })

    const { search, page, perPage } = params
    const request = { provider: provider ?? "", search, page, perPage }
    const isOffered = (wanted: EntryType) => type === wanted && !!extension?.settings?.[SUPPORT_FLAGS[wanted]]
    const anime = useCustomSourceListAnime(request, { enabled: isOffered("anime") })
    const manga = useCustomSourceListManga(request, { enabled: isOffered("manga") })
    const list = type === "anime" ? anime : manga

    return (
        <>
            <CustomLibraryBanner discrete />
            <PageWrapper data-search-page-container className="space-y-stack px-gutter pt-4 pb-16">
                <AppLink
                    href="/search"
                    className={BUTTON_STYLES.root({
                        intent: "gray-outline",
                        size: "sm",
                        rounded: true,
                        className: "gap-2",
                    })}
                >
                    <ArrowLeft aria-hidden="true" className="size-4" />
                    Search
                </AppLink>
                <h1 data-search-page-title className="font-bold text-2xl">
                    {provider ? `Custom source: ${extension?.name ?? ""}` : "Custom sources"}
                </h1>
                <div className="grid gap-2 sm:grid-cols-2 lg:grid-cols-[14rem_10rem_1fr_auto]">
                    <Select
                        aria-label="Source"
                        placeholder="Select a source"
                        leftIcon={<LibraryBig className="size-4" />}
                        options={(sources.data ?? []).map(toOption)}
                        value={provider ?? ""}
                        onValueChange={(id) => {
                            chooseProvider(id)
                            changeParams({})
                        }}
                    />
                    <Select
                        aria-label="Type"
                        options={types.map((value) => ({ value, label: TYPE_LABELS[value] }))}
                        value={type}
                        onValueChange={(value) => changeParams({ type: value as EntryType })}
                    />
                    <TitleSearch
                        applied={search}
                        isLoading={list.isLoading}
                        onApply={(text) => changeParams({ search: text })}
                    />
                </div>
                {provider ? (
                    <RequestContent request={sources} placeholder={<LoadingSpinner />} title="Failed to load content">
                        {() => (
                            <CustomSourceResults
                                sourceName={extension?.name ?? ""}
                                request={list}
                                params={{ ...params, type }}
                                onParamsChange={changeParams}
                            />
                        )}
                    </RequestContent>
                ) : (
                    <EmptyNote className="py-12">Select a source to view its content</EmptyNote>
                )}
            </PageWrapper>
        </>
    )
}

const SUPPORT_FLAGS = { anime: "supportsAnime", manga: "supportsManga" } as const

/** Selects the source from the URL, otherwise the one that was last shown, otherwise the first. */
function useProvider() {
    const sources = useListCustomSourceExtensions()
    const extensions = sources.data ?? []
    const wanted = useSearchParams().get("provider")
    const [stored, setStored] = useAtom(customSourcesProviderAtom)
    const { replace } = useRouter()
    const chosen = [wanted, stored].map((id) => extensions.find((each) => each.id === id))
    const extension = chosen.find(Boolean) ?? extensions[0]
    const provider = extension?.id ?? stored

    // Don't run this when `stored` changes. Otherwise, two windows with different sources would overwrite each other's
    // choice endlessly.
    useEffect(() => setStored(provider), [provider, setStored])

    function chooseProvider(id: string): void {
        setStored(id)
        replace(`?provider=${encodeURIComponent(id)}`, { scroll: false })
    }
    return { sources, extension, provider, chooseProvider }
}

interface TitleSearchProps {
    applied: string
    isLoading: boolean
    onApply: (text: string) => void
}

function TitleSearch({ applied, isLoading, onApply }: TitleSearchProps) {
    const [text, setText] = useResettingState(applied, applied)
    function submit(event: FormEvent): void {
        event.preventDefault()
        onApply(text)
    }
    return (
        <form onSubmit={submit} className="contents">
            <TextInput
                aria-label="Search titles..."
                placeholder="Search titles..."
                leftIcon={<Search className="size-4" />}
                value={text}
                onValueChange={setText}
            />
            <Button type="submit" intent="white" leftIcon={<Search />} loading={isLoading} className="h-10">
                Search
            </Button>
        </form>
    )
}
