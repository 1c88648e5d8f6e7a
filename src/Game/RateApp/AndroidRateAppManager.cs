namespace Studio.Game;

/// <summary>Players rate the app on its page in the store.</summary>
public sealed class AndroidRateAppManager : BaseRateAppManager
{
    public override void NativePromptForRating() => WebPage.Open(GameConstants.AndroidAppUrl);
}
