using Studio.Engine;

namespace Studio.Game;

/// <summary>The keyboard of one language below the board, with its keys for deleting and for handing in the word.</summary>
public sealed class LetrixGameKeyboard : LetrixKeyboard
{
    private const float Spacing = 8;

    /// <summary>The language of its words.</summary>
    public string Locale = DAWGManager.EnglishLocale;

    /// <summary>How many letter keys each row has.</summary>
    public List<int> RowLengths = [10, 9, 7];

    public List<SceneObject> Rows = [];
    public LetrixKeyboardButton KeyTemplate = null!;
    public StateSwitch EnterState = null!;

    /// <summary>Off, it takes no touches.</summary>
    public void SetInputDisabled(bool disabled) => SceneObject.GetOrAddComponent<CanvasGroup>().IsInteractable = !disabled;

    /// <summary>Shows whether the row is full.</summary>
    public void SetEnterEnabled(bool enabled) => EnterState.SetState(enabled ? "active" : "normal");

    protected override void Awake()
    {
        KeyboardLetters = LetrixKeyboardLetters.Get(Locale);
        KeyTemplate.SceneObject.SetActive(false);
        int longest = RowLengths.Max();
        float width = (Transform.Width - Spacing * (longest + 1)) / longest;
        LetterKeys = [.. RowLengths.SelectMany((length, row) => Enumerable.Range(0, length).Select(place => MakeKey(Rows[row], place, width)))];
    }

    private LetrixKeyboardButton MakeKey(SceneObject row, int place, float width)
    {
        var key = KeyTemplate.SceneObject.Clone(row);
        key.Transform.Width = width;
        key.SetActive(true);

        // The last row begins with another key.
        key.SiblingIndex = row == Rows[^1] ? place + 1 : place;
        return key.GetComponent<LetrixKeyboardButton>()!;
    }
}
