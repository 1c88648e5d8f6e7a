using Studio.Engine;

namespace Studio.Game;

/// <summary>The keyboard of one language. Its keys are as large as its longest row allows.</summary>
public sealed class LetrixGameKeyboard : LetrixKeyboard
{
    private const float LargestKey = 110;

    /// <summary>The language of the words that it types.</summary>
    public string Locale = "en-US";

    /// <summary>How many letters stand in each row.</summary>
    public int[] RowLengths = [10, 9, 7];

    /// <summary>The rows; the last one has the special keys at its ends.</summary>
    public List<Row> Rows = [];

    public LetrixKeyboardButton KeyTemplate = null!;
    public SurfaceStyle EnterKeyNormalStyle = new();
    public SurfaceStyle EnterKeyActiveStyle = new();

    /// <summary>The width that the keys fill now.</summary>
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

    /// <summary>The screen gets wider or narrower while it makes room for an advert or takes it back.</summary>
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
