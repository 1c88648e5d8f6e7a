namespace Studio.Game;

/// <summary>Opens the app's page in the store, where players can rate it.</summary>
public sealed class AndroidRateAppManager : BaseRateAppManager
{
    public override void NativePromptForRating() => WebPage.Open(GameConstants.AndroidAppUrl);
}
