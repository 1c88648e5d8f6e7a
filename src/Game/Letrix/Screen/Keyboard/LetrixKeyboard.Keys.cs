/*
 * Reads a layout string once from left to right and hands its letters to the existing keys in
 * their order. A single character takes a key at once, while a bracketed group is collected and
 * takes one key when it closes. AddKey then records the letters for the rest of the keyboard.
 * Mistakes in the layout are logged, and only running out of keys ends the reading.
 */
namespace Studio.Game;

public partial class LetrixKeyboard
{
    /// <summary>Gives the keys their letters: a character each, or those in brackets, whose first one heads the key.</summary>
    private void BuildKeys(string layout)
    {
        int next = 0;
        // Null outside brackets, which is how a plain letter is told from a member of a group.
        List<string>? group = null;
        foreach (string letter in layout.Select(character => character.ToString()))
        {
            if (next >= LetterKeys.Count)
            {
                _log.Error("Could not create keyboard, ran out of KeyboardButton keys");
                return;
            }

            if (letter == "[")
            {
                if (group is not null)
                {
                    _log.Error("Unexpected '[' character");
                }

                // Letters of a group that was never closed are dropped here: "[ab[cd]" yields one
                // key, c with d.
                group = [];
            }
            else if (letter != "]")
            {
                if (group is null)
                {
                    AddKey(LetterKeys[next++], letter, []);
                }
                else
                {
                    group.Add(letter);
                }
            }
            else if (group is not { Count: > 0 })
            {
                _log.Error(group is null ? "Unexpected ']' character" : "Empty [] ???");
                group = null;
            }
            else
            {
                if (group.Count == 1)
                {
                    _log.Error("Sub letters only contains 1 item");
                }

                // "q[aä]s" takes three keys: q, a with ä below it, and s.
                AddKey(LetterKeys[next++], group[0], group[1..]);
                group = null;
            }
        }
    }

    private void AddKey(LetrixKeyboardButton key, string letter, List<string> subLetters)
    {
        key.Init(letter, subLetters.Count > 0);
        AllLetters.Add(letter);
        AllLetters.AddRange(subLetters);
        if (subLetters.Count > 0)
        {
            // Only letters with alternatives get an entry, so a lookup has to expect none.
            _subLetters[letter] = subLetters;
        }
    }
}
