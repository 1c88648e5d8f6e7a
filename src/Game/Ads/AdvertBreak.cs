namespace Studio.Game;

/// <summary>While an advert covers the game, its sounds are off and the clocks of matches and words stand still.</summary>
public sealed class AdvertBreak
{
    private event Action<bool>? Changed;

    public static AdvertBreak Current => GameApp.Current.Services.Own<AdvertBreak>();

    /// <summary>Calls with true when the game is covered, and with false when it goes on.</summary>
    public static void Subscribe(Action<bool> changed)
    {
        if (GameApp.CurrentOrNull is not null)
        {
            Current.Changed += changed;
        }
    }

    public static void Unsubscribe(Action<bool> changed)
    {
        if (GameApp.CurrentOrNull is not null)
        {
            Current.Changed -= changed;
        }
    }

    /// <summary>Covers the game until an advert is over, however that ends.</summary>
    public async Task<VideoAdDisplayResult> During(Func<Task<VideoAdDisplayResult>> show)
    {
        using var banner = MainAdBanner.SuppressForNow();
        GameState.IsBeginningAd = true;
        Changed?.Invoke(true);
        ServiceLocator.Sound.Mute();
        LoadingScreen.Display().WrapErrors();
        try
        {
            return await show();
        }
        finally
        {
            LoadingScreen.Hide().WrapErrors();
            ServiceLocator.Sound.Unmute();
            GameState.IsBeginningAd = false;
            Changed?.Invoke(false);
        }
    }
}
