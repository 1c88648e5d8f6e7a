namespace Studio.Game;

/// <summary>A chest that opens and shows what the player got. Some players can double it for a video.</summary>
public sealed class ChestOverlayDialog : BaseDialog<ChestOverlayDialogParameters>
{
    private const string DoubleSource = "chest_x2";

    public TurnProgressChestOverlay ChestOverlay = null!;

    /// <summary>"default" or "claim_2x".</summary>
    public StateSwitch ButtonsStateSwitch = null!;

    private bool _claiming;
    private IReadOnlyList<Grant> _doubled = [];

    /// <summary>Ends when the player has collected the rewards, which must have been granted before.</summary>
    /// <param name="opensAtOnce">The player has already asked to open it.</param>
    public static Task<bool> Display(string chestType, IEnumerable<Grant> grants, bool systemDialog, bool opensAtOnce = false) =>
        Display(chestType, [.. grants], systemDialog, opensAtOnce);

    private static Task<bool> Display(string chestType, List<Grant> grants, bool systemDialog, bool opensAtOnce) =>
        new ChestOverlayDialogParameters { ChestType = chestType, Grants = grants, IsSystemDialog = systemDialog, OpensAtOnce = opensAtOnce, Flight = new(grants) }.Open();

    /// <summary>The back key does what a tap does: it opens the chest, then leaves it.</summary>
    public override void OnEscapePressed() => ChestOverlay.OnTapped();

    protected override void Show() => Present().WrapErrors();

    private async Task Present()
    {
        if (Parameters.OpensAtOnce)
        {
            ChestOverlay.AutoOpenAfterSeconds = 0;
        }

        ButtonsStateSwitch.State = GameState.Player.GetExperimentVariant(ExperimentNames.DoubleRewards, 0) > 0 && ServiceLocator.Ads.IsRewardedVideoAvailable() ? "claim_2x" : "default";
        await ChestOverlay.DisplayCollectionReward(Parameters.ChestType, Parameters.Grants, Parameters.Flight);
        await WhileOpen(CardPackDialog.Display([.. Parameters.Grants, .. _doubled]));
        if (Parameters.ShowsCollectionLevel && ChestOverlay.TilePartsCollectionIncrease is > 0 and var increase)
        {
            await WhileOpen(CollectionLevelDialog.Display("collection_increase", increase));
        }

        Close();
    }

    private void OnCollectClicked() => ChestOverlay.OnCollectClicked();

    private async Task OnClaimX2Clicked()
    {
        if (_claiming)
        {
            return;
        }

        _claiming = true;
        if (!await SpawnRewardedVideo.Watch(DoubleSource))
        {
            // It is offered once.
            ButtonsStateSwitch.State = "default";
            return;
        }

        _doubled = (await RewardGrantsCommand.CreateAgain(Parameters.Grants, GrantContextType.ChestX2).Enqueue()).Given;
        Parameters.Flight.Add(_doubled);
        await Wait(0.2);
        foreach (var item in ChestOverlay.RewardItems)
        {
            item.ShowDoubled();
        }

        await Wait(0.5);
        ButtonsStateSwitch.State = "default";
    }
}
