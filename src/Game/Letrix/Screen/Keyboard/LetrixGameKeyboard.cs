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

    private Panel EnterKeyBkg => EnterKey.GetComponent<Panel>()!;

    public void SetInputDisabled(bool disabled) => SceneObject.GetOrAddComponent<CanvasGroup>().IsInteractable = !disabled;

    public void SetEnterEnabled(bool enabled) => EnterKeyBkg.Style = enabled ? EnterKeyActiveStyle : EnterKeyNormalStyle;

    protected override void Awake()
    {
        KeyboardLetters = LetrixKeyboardLetters.Get(Locale);
        KeyTemplate.SceneObject.SetActive(false);
        float width = Transform.Width;
        for (int i = 0; i < Rows.Count; i++)
        {
            var row = Rows[i];
            float gap = row.Spacing;
            int longest = RowLengths.Max();
            float keyWidth = MathF.Min(LargestKey, (width - (longest - 1) * gap) / longest);
            for (int k = 0; k < RowLengths[i]; k++)
            {
                var key = KeyTemplate.SceneObject.Clone(row.SceneObject);
                key.Transform.Width = keyWidth;
                key.SetActive(true);
                LetterKeys.Add(key.GetComponent<LetrixKeyboardButton>()!);
            }
        }

        float ends = width - RowLengths[^1] * (LetterKeys[0].Transform.Width + Rows[^1].Spacing);
        EnterKey.Transform.Width = DeleteKey.Transform.Width = (ends - Rows[^1].Spacing) / 2;
        EnterKey.SceneObject.MoveToBack();
        DeleteKey.SceneObject.MoveToFront();
    }
}
