import { useAtom, useAtomValue, useStore, type WritableAtom } from "jotai"
import { SettingsCard } from "@/settings/settings-card"
import { Button } from "@/ui/feedback/button"
import { KeyRecorder } from "@/ui/form/key-recorder"
import {
    MANGA_READER_FIXED_KEYS,
    MANGA_READER_KEYBINDING_DEFAULTS,
    mangaReaderChapterLeftKeyAtom,
    mangaReaderChapterRightKeyAtom,
    mangaReaderPageLeftKeyAtom,
    mangaReaderPageRightKeyAtom,
} from "../reader-keys"
import { mangaReadingDirectionAtom } from "../reader-settings"

interface ReaderKey {
    keyAtom: WritableAtom<string, [string], void>
    initial: string
    labels: { ltr: string; rtl: string }
}

const READER_KEYS: ReaderKey[] = [
    {
        keyAtom: mangaReaderChapterLeftKeyAtom,
        initial: MANGA_READER_KEYBINDING_DEFAULTS["tov-manga-chapter-left"],
        labels: { ltr: "Previous chapter", rtl: "Next chapter" },
    },
    {
        keyAtom: mangaReaderChapterRightKeyAtom,
        initial: MANGA_READER_KEYBINDING_DEFAULTS["tov-manga-chapter-right"],
        labels: { ltr: "Next chapter", rtl: "Previous chapter" },
    },
    {
        keyAtom: mangaReaderPageLeftKeyAtom,
        initial: MANGA_READER_KEYBINDING_DEFAULTS["tov-manga-page-left"],
        labels: { ltr: "Previous page", rtl: "Next page" },
    },
    {
        keyAtom: mangaReaderPageRightKeyAtom,
        initial: MANGA_READER_KEYBINDING_DEFAULTS["tov-manga-page-right"],
        labels: { ltr: "Next page", rtl: "Previous page" },
    },
]

export function KeySettings() {
    return (
        <SettingsCard title="Editable Keybinds" description="Click to edit">
            {READER_KEYS.map((key) => (
                <KeyRow key={key.initial} {...key} />
            ))}
            <section className="space-y-3">
                <h3 className="font-semibold text-sm">Keyboard Shortcuts</h3>
                <dl className="grid grid-cols-[auto_1fr] items-center gap-x-4 gap-y-2 text-sm">
                    {Object.entries(MANGA_READER_FIXED_KEYS).map(([key, meaning]) => (
                        <div key={key} className="contents">
                            <dt>
                                <kbd className="rounded-md border bg-subtle px-2 py-0.5 text-xs">{key}</kbd>
                            </dt>
                            <dd className="text-muted-highlight">{meaning}</dd>
                        </div>
                    ))}
                </dl>
            </section>
        </SettingsCard>
    )
}

function KeyRow({ keyAtom, initial, labels }: ReaderKey) {
    const store = useStore()
    const [combination, setCombination] = useAtom(keyAtom)
    const label = labels[useAtomValue(mangaReadingDirectionAtom) === "rtl" ? "rtl" : "ltr"]

    function record(pressed: string): void {
        for (const other of READER_KEYS) {
            if (other.keyAtom !== keyAtom && store.get(other.keyAtom) === pressed)
                store.set(other.keyAtom, other.initial)
        }
        setCombination(pressed)
    }

    return (
        <div className="flex h-8 items-center gap-3 text-sm">
            <KeyRecorder
                aria-label={`${label}: ${combination}`}
                intent="gray-subtle"
                size="sm"
                className="min-w-16"
                combination={combination}
                onRecord={record}
            />
            <p className="grow">{label}</p>
            {combination !== initial && (
                <Button intent="gray-basic" size="sm" onClick={() => setCombination(initial)}>
                    Reset
                </Button>
            )}
        </div>
    )
}
