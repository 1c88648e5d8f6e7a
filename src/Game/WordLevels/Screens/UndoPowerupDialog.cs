namespace Studio.Game;

/// <summary>Offers to undo a turn, for gems or for free.</summary>
public sealed class UndoPowerupDialog : BaseDialog<UndoPowerupDialogParameters>
{
    private const string Source = "undo_powerup";

    /// <summary>"free" or "gems".</summary>
    public StateSwitch States = null!;
    public TextLabel CostLabel = null!;

    /// <summary>Returns true if the player accepts and has paid.</summary>
    public static Task<bool> Display(bool forceFree, int cost) => new UndoPowerupDialogParameters { ForceFree = forceFree, Cost = cost }.Open();

    protected override void Show()
    {
        States.State = Parameters.ForceFree ? "free" : "gems";
        CostLabel.Text = StringUtils.FormatNumber(Parameters.Cost);
    }

    private async Task OnBuyClicked()
    {
        if (!Parameters.ForceFree)
        {
            if (!await ShopDialog.RequireGems(Parameters.Cost, Source))
            {
                return;
            }

            await GrantResourceCommand.Create(KnownETs.Gems, -Parameters.Cost, Source, null).Enqueue();
        }

        Parameters.Result = true;
        Close();
    }
}
