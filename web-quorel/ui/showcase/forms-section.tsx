/*
 * Shows text inputs, a select, checkboxes and switches, with their changing values held in
 * FormsSection. Two text inputs share one value and three switches share another, so a change to
 * one of them shows in the rest. The password, the first checkbox and the select have a state of
 * their own. The values last only as long as the section is mounted.
 */
import { Search, X } from "lucide-react"
import { useState } from "react"
import { Checkbox, type CheckedState } from "@/ui/fields/checkbox"
import { Select } from "@/ui/fields/select"
import { Switch } from "@/ui/fields/switch"
import { TextInput } from "@/ui/fields/text-input"
import { Separator } from "@/ui/layout/separator"
import { FILLER } from "@/ui/showcase/filler-copy"
import { ShowcaseGroup } from "@/ui/showcase/showcase-section"

/**
 * The labels are alike, so only the values tell the options apart. They must stay distinct, and
 * "opt2" must exist because the select starts with it.
 */
const OPTIONS = [
    { value: "opt1", label: FILLER.title },
    { value: "opt2", label: FILLER.title },
    { value: "opt3", label: FILLER.title, disabled: true },
]

const COLUMNS = "grid gap-x-4 gap-y-5 md:grid-cols-2"

export function FormsSection() {
    // Used by the first and the third input. The clear icon sets it to "", which empties both and
    // lets their placeholders show.
    const [text, setText] = useState("Lorem ipsum")
    const [password, setPassword] = useState("ipsum123")
    const [checked, setChecked] = useState<CheckedState>(true)
    const [isOn, setIsOn] = useState(false)
    const [option, setOption] = useState("opt2")

    const field = { label: FILLER.title, help: FILLER.shortSentence }
    // Spread into three switches, so each one shows and sets isOn. They differ only in their help
    // texts and side.
    const sharedSwitch = { label: FILLER.title, value: isOn, onValueChange: setIsOn }

    // The state of the first checkbox can also be "indeterminate" by its type. The comparison
    // turns that into false, so only true shows as checked.
    return (
        <>
            <div className={COLUMNS}>
                <TextInput {...field} placeholder={FILLER.placeholder} value={text} onValueChange={setText} />
                <TextInput
                    {...field}
                    type="password"
                    placeholder={FILLER.placeholder}
                    value={password}
                    onValueChange={setPassword}
                />
                <TextInput
                    label={FILLER.title}
                    placeholder={FILLER.placeholder}
                    leftIcon={<Search />}
                    rightIcon={<ClearIcon onClick={() => setText("")} />}
                    value={text}
                    onValueChange={setText}
                />
                <Select {...field} options={OPTIONS} value={option} onValueChange={setOption} />
            </div>
            <Separator />
            <div className={COLUMNS}>
                <ShowcaseGroup className="space-y-4">
                    <Checkbox {...field} value={checked === true} onValueChange={setChecked} />
                    <Checkbox {...field} value="indeterminate" />
                    <Checkbox label={FILLER.title} disabled value />
                </ShowcaseGroup>
                <ShowcaseGroup className="space-y-4">
                    <Switch {...sharedSwitch} help={FILLER.shortSentence} />
                    <Switch {...sharedSwitch} moreHelp={FILLER.longSentence} />
                    <Switch {...sharedSwitch} side="right" />
                </ShowcaseGroup>
            </div>
        </>
    )
}

/** A button inside an input. An input's icons ignore the pointer by default, so this one enables pointer events. */
function ClearIcon({ onClick }: { onClick: () => void }) {
    // The explicit type keeps a click from submitting a surrounding form. The icon has no text, so
    // the label names the button, and the page's test finds it by that name.
    return (
        <button
            type="button"
            aria-label="Clear"
            onClick={onClick}
            className="pointer-events-auto ml-2 cursor-pointer rounded-sm p-1 text-base transition-colors focus-ring hover:text-foreground"
        >
            <X />
        </button>
    )
}
