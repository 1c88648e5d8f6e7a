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

    /// <summary>A finger that is on its way needs so long to arrive.</summary>
    private const double ReactionSeconds = 0.4;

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

        if (MakeRoom())
        {
            MissTouches().WrapErrors();
        }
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

    /// <summary>All that can be tapped has moved unasked: a tap that was meant for what stood there begins no match, and opens no advert.</summary>
    private static async Task MissTouches()
    {
        var all = SceneBindings.Instance!.UI.Root.GetOrAddComponent<CanvasGroup>();
        all.BlocksTouches = false;
        await GameApp.Current.Waits.Seconds(ReactionSeconds);
        if (all.Exists())
        {
            all.BlocksTouches = true;
        }
    }

    /// <summary>Everything that players tap stands above the advert. Without an advert the room is the game's.</summary>
    /// <returns>Whether anything has moved.</returns>
    private bool MakeRoom()
    {
        bool hasMoved = false;
        float height = IsVisible && ServiceLocator.Ads.IsBannerRendered ? Height : 0;
        var layers = SceneBindings.Instance!.UI;
        foreach (var layer in layers.Root.Children)
        {
            if (layer != layers.BackgroundCanvas && layer != layers.AdBarCanvas)
            {
                hasMoved |= layer.Transform.OffsetMin.Y != height;
                layer.Transform.OffsetMin = layer.Transform.OffsetMin with { Y = height };
            }
        }

        return hasMoved;
    }
}
