namespace Studio.Game;

/// <summary>The card of the piggy bank on the home screen. Shows how full it is, and whether it can be opened.</summary>
public sealed class PiggyBankCarouselItem : CarouselScrollerItem
{
    public ProgressBar ProgressBar = null!;
    public TextLabel BodyText = null!;

    /// <summary>"default", or "open" if the bank can be bought.</summary>
    public StateSwitch StateSwitch = null!;

    public PiggyBankStateSwitch Pig = null!;

    public override void Setup(BaseScrollerCellData? cellData)
    {
        base.Setup(cellData);
        Render();
    }

    /// <summary>Disabled in layout previews, where there is no player.</summary>
    protected override void Awake() => Enabled = GameApp.CurrentOrNull is not null;

    protected override void Start()
    {
        Pig.Changed += Render;
        Render();
    }

    private void Render()
    {
        var manager = ServiceLocator.PiggyBank;
        if (manager.GetComponent() is not { } bank)
        {
            return;
        }

        int content = manager.Content;
        ProgressBar.Setup(content, bank.FillAmount);
        StateSwitch.SetState(manager.CanPurchase ? "open" : "default");
        int matches = (bank.FillAmount - content + bank.AmountPerFill - 1) / Math.Max(1, bank.AmountPerFill);
        BodyText.Text = matches switch
        {
            0 => Loc.alize("piggy_bank_carousel_full"),
            1 => Loc.alize("piggy_bank_carousel_one"),
            _ => Loc.alize("piggy_bank_carousel", "amt", StringUtils.FormatNumber(matches)),
        };
    }

    private void OnClicked() => PiggyBankDialog.Display("carousel").WrapErrors();
}
