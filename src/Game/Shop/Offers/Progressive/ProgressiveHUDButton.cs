/*
 * Keeps the label of the offer's HUD button in step with the player's progress. Start sets the
 * label and subscribes to the claim event, and each event sets it again. The next step is looked
 * up afresh on every read, so there is no copy to refresh.
 */
namespace Studio.Game;

/// <summary>The button of the progressive offer, shown while it is active.</summary>
public sealed class ProgressiveHUDButton : BaseHUDButton
{
    public TextLabel Label = null!;

    private Player? _player;

    /// <summary>True if the next step is free.</summary>
    public override bool HasNews => NextStep is { IapEtid: 0, IsRv: false };

    /// <summary>
    /// The config is checked first because GetState can throw without one. Once all steps are
    /// claimed, the index is past the end and this is null.
    /// </summary>
    private static ProgressiveIapItem? NextStep => ProgressiveIapManager.GetConfig() is null
        ? null
        : ServiceLocator.ProgressiveIap.GetItems().ElementAtOrDefault(ServiceLocator.ProgressiveIap.GetState(null).Index);

    public override bool CanShow() => ServiceLocator.ProgressiveIap.HasSteps;

    public async Task OnClicked()
    {
        if (CanShow())
        {
            EndTurn();
            await ProgressiveIAPDialog.Display(auto: false);
        }
    }

    protected override void Start()
    {
        Setup();
        // Kept so that OnDestroy unsubscribes from the same player, even if GameState.Player has
        // been replaced.
        _player = GameState.Player;
        ClaimedNextProgressiveIapRewardsModelEvent.Subscribe(_player, OnProgressiveIapEvent);
    }

    protected override void OnDestroy()
    {
        if (_player is not null)
        {
            ClaimedNextProgressiveIapRewardsModelEvent.Unsubscribe(_player, OnProgressiveIapEvent);
        }
    }

    private void OnProgressiveIapEvent(ModelEvent evt) => Setup();

    /// <summary>
    /// Video steps have IapEtid 0 too, so they get the free label, though HasNews leaves them out.
    /// </summary>
    private void Setup() => Label.SafeSetText(LocalizationSheet.IaplocalizationSheet, NextStep is { IapEtid: 0 } ? "progressivehudbutton_freelabel" : "progressivehudbutton_label");
}
