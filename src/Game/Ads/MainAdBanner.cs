using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Decides when an advert stands below the game. The game makes room for it: all that can be tapped moves up, so that the advert covers
/// nothing.
/// </summary>
public sealed partial class MainAdBanner : Component
{
    /// <summary>The banner's height, in units of the screen.</summary>
    public const float Height = 150;

    private const string Layout = "UI/MainAdBanner";

    private Player? _player;
    private bool _hasPlayerChanged;

    /// <summary>The banner of the running game; null before there are adverts.</summary>
    public static MainAdBanner? Instance
    {
        get => GameApp.Current.Services.Get<MainAdBanner>().Live();
        private set => GameApp.Current.Services.Set(value);
    }

    public bool IsVisible { get; private set; }

    public static async Task<MainAdBanner?> Create()
    {
        var made = await ServiceLocator.AssetManager.CreateAsset(Layout);
        if (made?.GetComponent<MainAdBanner>() is not { } banner)
        {
            return null;
        }

        made.SetParent(SceneBindings.Instance!.UI.AdBarCanvas);
        made.Transform.Stretch();
        Instance = banner;
        banner.Init();
        return banner;
    }

    /// <summary>Hides the banner at once. Whatever happens next may bring it back.</summary>
    public void HideIfShown()
    {
        if (IsVisible)
        {
            IsVisible = false;
            ServiceLocator.Ads.HideBannerAd();
            MakeRoom();
        }
    }

    /// <summary>The network has put an advert into the banner.</summary>
    public void OnBannerAdLoaded()
    {
        if (Suppress)
        {
            ServiceLocator.Ads.ForceHideBannerAd();
        }

        MakeRoom();
    }

    public void AdjustFeatureVisibility()
    {
        if (!ShouldShow())
        {
            HideIfShown();
        }
        else if (!IsVisible)
        {
            IsVisible = true;
            ServiceLocator.Ads.RenderBannerAd();
            MakeRoom();
        }
    }

    protected override void Update()
    {
        if (_hasPlayerChanged)
        {
            _hasPlayerChanged = false;
            AdjustFeatureVisibility();
        }
    }

    protected override void OnDestroy()
    {
        IsVisible = false;
        _player?.Unsubscribe(CommandProcessedModelEvent.Case, OnCommandProcessed);
        if (GameApp.CurrentOrNull is not null)
        {
            GameState.OnSubscriptionVerifyStatusChanged -= AdjustFeatureVisibility;
            ServiceLocator.Ads.DestroyBannerAd();
        }
    }

    private void Init()
    {
        _player = GameState.Player;
        _player.Subscribe(CommandProcessedModelEvent.Case, OnCommandProcessed);
        GameState.OnSubscriptionVerifyStatusChanged += AdjustFeatureVisibility;
        AdjustFeatureVisibility();
    }

    private void OnCommandProcessed(ModelEvent evt) => _hasPlayerChanged = true;

    private bool ShouldShow()
    {
        if (Suppress || !GameState.HasVerifiedSubscriptionStatus || GameState.Player.HasAdFreeTime)
        {
            return false;
        }

        var configuration = ServiceLocator.UniversalGameConfiguration;
        return configuration.Enabled
            ? GameState.Player.SecondsSinceInstall >= configuration.BannerUnlockSeconds
            : GameState.Player.AdBarTuning?.ShouldShow(AdMediationManager.AdPlacementMainAdBar, KnownETs.MainAdBarEtid).ShouldShow == true;
    }

    /// <summary>Everything that players tap stands above the advert. Without an advert the room is the game's.</summary>
    private void MakeRoom()
    {
        float height = IsVisible && ServiceLocator.Ads.IsBannerRendered ? Height : 0;
        var layers = SceneBindings.Instance!.UI;
        foreach (var layer in layers.Root.Children)
        {
            if (layer != layers.BackgroundCanvas && layer != layers.AdBarCanvas)
            {
                layer.Transform.OffsetMin = layer.Transform.OffsetMin with { Y = height };
            }
        }
    }
}
