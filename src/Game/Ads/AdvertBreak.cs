namespace Studio.Game;

/// <summary>
/// Pauses the game while an advert covers it: mutes its sounds and stops the clocks of matches and word levels. The game resumes when the last advert
/// has closed.
/// </summary>
public sealed class AdvertBreak
{
    private int _adverts;
    private bool _hasLoadingScreen;

    private event Action<bool>? Changed;

    public static AdvertBreak Current => GameApp.Current.Services.Own<AdvertBreak>();

    /// <summary>True while an advert covers the game.</summary>
    public bool IsOn => _adverts > 0;

    /// <summary>Registers a callback that is called with true when an advert covers the game, and with false when the game resumes.</summary>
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

    /// <summary>
    /// Pauses the game until an advert has closed or failed. If a second advert is refused meanwhile, the game stays paused for the first one.
    /// </summary>
    public async Task<VideoAdDisplayResult> During(Func<Task<VideoAdDisplayResult>> show)
    {
        using var banner = MainAdBanner.SuppressForNow();
        Count(1);
        try
        {
            return await show();
        }
        finally
        {
            Count(-1);
        }
    }

    /// <summary>Like <see cref="During"/>, but shows the loading screen behind the advert.</summary>
    public Task<VideoAdDisplayResult> DuringLoad(Func<Task<VideoAdDisplayResult>> show) => During(() =>
    {
        _hasLoadingScreen = true;
        LoadingScreen.Display().WrapErrors();
        return show();
    });

    private void Count(int adverts)
    {
        bool wasOn = IsOn;
        _adverts += adverts;
        if (IsOn == wasOn)
        {
            return;
        }

        GameState.IsBeginningAd = IsOn;
        if (IsOn)
        {
            ServiceLocator.Sound.Mute();
        }
        else
        {
            ServiceLocator.Sound.Unmute();
            if (_hasLoadingScreen)
            {
                _hasLoadingScreen = false;
                LoadingScreen.Hide().WrapErrors();
            }
        }

        Changed?.Invoke(IsOn);
    }
}
