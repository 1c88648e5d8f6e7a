namespace Studio.Game;

/// <summary>The chest that the next turn fills, on the home screen. It is away once the day's last one is open.</summary>
public sealed class TurnChestHUDButton : FeatureBarButton
{
    private string _look = "";

    public override int FeatureEtid => KnownETs.FeatureTurnsProgressChest;

    public override bool CanShow() => TurnProgressChestManager.IsFeatureUnlocked && !TurnProgressChestManager.IsStateCapped(GameState.Player, GameTime.NowLocal);

    public override void Render()
    {
        base.Render();
        var (chest, _, _) = TurnProgressChestManager.GetCurrentChest(GameState.Player, GameTime.NowLocal);
        var button = GetComponent<FeatureButton>()!;
        if (_look != chest.ChestType)
        {
            _look = chest.ChestType;
            button.Icon.Sprite = App.Sprites.Find("icons/chest-" + _look);
        }
    }

    public override Task OnClicked() => ChestHelpDialog.Display();
}
