using Studio.Engine;

namespace Studio.Game;

/// <summary>The bonus words that the player has found in a level.</summary>
public sealed class BonusWordsDialog : BaseDialog<BonusWordsDialogParameters>
{
    /// <summary>Maximum number of words shown together with the button. A longer list uses the button's space.</summary>
    private const int MostWithButton = 9;

    public TextLabel FoundTotalText = null!;
    public ScrollingGridView View = null!;
    public SceneObject OKButton = null!;

    /// <summary>Completes when the player closes the dialog.</summary>
    public static Task<bool> Display(IReadOnlyCollection<string> found) => new BonusWordsDialogParameters { Found = found }.Open();

    protected override void Show()
    {
        FoundTotalText.Text = Loc.alize("bonus_words_found", "count", StringUtils.FormatNumber(Parameters.Found.Count));
        View.Init();
        View.Populate(Parameters.Found.Select(word => new FoundBonusWordData { Word = word }));
        OKButton.SetActive(Parameters.Found.Count <= MostWithButton);
    }
}
