namespace Studio.Game;

/// <summary>The invitation of the outside partner that pays players out, on the home screen.</summary>
public sealed class FreecashLobbyPill : BaseHUDButton
{
    public override bool CanShow() => Feature.IsUnlocked(KnownETs.FeatureFreecash);

    public Task OnClicked()
    {
        EndTurn();
        return FreecashSignUpDialog.Display("lobby_pill");
    }
}
