using Studio.Engine;

namespace Studio.Game;

/// <summary>The keyboard for one language. The longest row determines the size of its keys.</summary>
public sealed class LetrixGameKeyboard : LetrixKeyboard
{
    private const float LargestKey = 110;

    /// <summary>The language of the words that it types.</summary>
    public string Locale = "en-US";

    /// <summary>The number of letters in each row.</summary>
    public int[] RowLengths = [10, 9, 7];

    /// <summary>The rows. The last one also has the special keys at its ends.</summary>
    public List<Row> Rows = [];

    public LetrixKeyboardButton KeyTemplate = null!;
    public SurfaceStyle EnterKeyNormalStyle = new();
    public SurfaceStyle EnterKeyActiveStyle = new();

    /// <summary>The width for which the keys were last sized.</summary>
    private float _width;

    private Panel EnterKeyBkg => EnterKey.GetComponent<Panel>()!;

    public void SetInputDisabled(bool disabled) => SceneObject.GetOrAddComponent<CanvasGroup>().IsInteractable = !disabled;

    public void SetEnterEnabled(bool enabled) => EnterKeyBkg.Style = enabled ? EnterKeyActiveStyle : EnterKeyNormalStyle;

    protected override void Awake()
    {
        KeyboardLetters = LetrixKeyboardLetters.Get(Locale);
        KeyTemplate.SceneObject.SetActive(false);
        for (int i = 0; i < Rows.Count; i++)
        {
            for (int k = 0; k < RowLengths[i]; k++)
            {
                var key = KeyTemplate.SceneObject.Clone(Rows[i].SceneObject);
                key.SetActive(true);
                LetterKeys.Add(key.GetComponent<LetrixKeyboardButton>()!);
            }
        }

        EnterKey.SceneObject.MoveToBack();
        DeleteKey.SceneObject.MoveToFront();
        FitKeys();
    }

    protected override void LateUpdate() => FitKeys();

    /// <summary>The screen's width changes when a banner advert appears or disappears.</summary>
    private void FitKeys()
    {
        float width = Transform.Width;
        if (width == _width)
        {
            return;
        }

        _width = width;
        float gap = Rows[^1].Spacing;
        int longest = RowLengths.Max();
        float keyWidth = MathF.Min(LargestKey, (width - (longest - 1) * gap) / longest);
        LetterKeys.ForEach(key => key.Transform.Width = keyWidth);
        EnterKey.Transform.Width = DeleteKey.Transform.Width = (width - RowLengths[^1] * (keyWidth + gap) - gap) / 2;
    }
}
