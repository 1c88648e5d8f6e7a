namespace Studio.Game;

/// <summary>While an advert covers the game, its sounds are off and the clocks of matches and words stand still. It goes on when no advert is left.</summary>
public sealed class AdvertBreak
{
    private int _adverts;
    private bool _hasLoadingScreen;

    private event Action<bool>? Changed;

    public static AdvertBreak Current => GameApp.Current.Services.Own<AdvertBreak>();

    /// <summary>An advert covers the game now.</summary>
    public bool IsOn => _adverts > 0;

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

    /// <summary>Covers the game until an advert is over, however that ends. One that is refused while another runs uncovers nothing.</summary>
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

    /// <summary>As <see cref="During"/>, with the loading screen below the advert.</summary>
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
