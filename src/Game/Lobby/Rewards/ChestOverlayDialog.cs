namespace Studio.Game;

/// <summary>A chest that opens and shows its rewards. Some players can double them by watching a video.</summary>
public sealed class ChestOverlayDialog : BaseDialog<ChestOverlayDialogParameters>
{
    private const string DoubleSource = "chest_x2";

    public TurnProgressChestOverlay ChestOverlay = null!;

    /// <summary>"default" or "claim_2x".</summary>
    public StateSwitch ButtonsStateSwitch = null!;

    private bool _claiming;
    private IReadOnlyList<Grant> _doubled = [];

    /// <summary>Completes when the player has collected the rewards, which must have been granted already.</summary>
    /// <param name="opensAtOnce">True if the player has already tapped to open the chest.</param>
    public static Task<bool> Display(string chestType, IEnumerable<Grant> grants, bool systemDialog, bool opensAtOnce = false) =>
        Display(chestType, [.. grants], systemDialog, opensAtOnce);

    private static Task<bool> Display(string chestType, List<Grant> grants, bool systemDialog, bool opensAtOnce) =>
        new ChestOverlayDialogParameters { ChestType = chestType, Grants = grants, IsSystemDialog = systemDialog, OpensAtOnce = opensAtOnce, Flight = new(grants) }.Open();

    /// <summary>The back key works like a tap: it opens the chest, then closes the dialog.</summary>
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
            // The video is only offered once.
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
