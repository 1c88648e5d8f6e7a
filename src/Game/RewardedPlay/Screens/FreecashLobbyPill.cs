namespace Studio.Game;

/// <summary>The button on the home screen that opens the sign-up with an external partner that pays players.</summary>
public sealed class FreecashLobbyPill : BaseHUDButton
{
    public override bool CanShow() => Feature.IsUnlocked(KnownETs.FeatureFreecash);

    public Task OnClicked()
    {
        EndTurn();
        return FreecashSignUpDialog.Display("lobby_pill");
    }
}
