namespace Studio.Game;

/// <summary>Offers one more letter. The caller charges the gems.</summary>
public sealed class ExtraLetterPowerupDialog : BaseDialog<DialogParams>
{
    private const string Source = "extra_letter_powerup";

    public TextLabel CostLabel = null!;

    public static int Cost => GameState.Player.GetExperimentVariant(ExperimentNames.ExtraLetterPowerUp, 0) == 1 ? 30 : 90;

    /// <summary>Returns true if the player accepts and has enough gems.</summary>
    public static Task<bool> Display() => new DialogParams(nameof(ExtraLetterPowerupDialog)).Open();

    protected override void Show() => CostLabel.Text = StringUtils.FormatNumber(Cost);

    private async Task OnBuyClicked()
    {
        if (await ShopDialog.RequireGems(Cost, Source))
        {
            Parameters.Result = true;
            Close();
        }
    }
}
