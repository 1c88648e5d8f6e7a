using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Decides when the banner is shown below the game. Screens reserve space for it, so that it covers nothing. To avoid accidental taps, this space is
/// only added or removed when the screen changes or while the opponent plays. The advert is hidden behind dialogs and during celebrations, but its
/// space stays reserved.
/// </summary>
public sealed partial class MainAdBanner : Component
{
    /// <summary>The height of the banner in canvas units.</summary>
    public const float Height = 150;

    private const string Layout = "UI/MainAdBanner";

    private Player? _player;
    private bool _hasPlayerChanged;

    /// <summary>True while screens reserve space for the banner.</summary>
    private bool _hasRoom;
    private bool _isBehindDialog;

    /// <summary>The banner of the running game, or null if it hasn't been created yet.</summary>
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

    /// <summary>Hides the banner immediately. The next call of <see cref="AdjustFeatureVisibility"/> may show it again.</summary>
    public void HideIfShown()
    {
        if (IsVisible)
        {
            IsVisible = false;
            ServiceLocator.Ads.HideBannerAd();
        }
    }

    /// <summary>Called when the ad network has loaded an advert into the banner.</summary>
    public void OnBannerAdLoaded()
    {
        if (!IsVisible)
        {
            ServiceLocator.Ads.ForceHideBannerAd();
        }
    }

    /// <summary>Adds or removes the space reserved for the banner. Call this only when the player isn't about to tap.</summary>
    public void Settle()
    {
        _hasRoom = !Suppress && IsWanted && ServiceLocator.Ads.HasBannerAd;
        var layers = SceneBindings.Instance!.UI;
        foreach (var layer in (SceneObject[])[layers.SceneCanvas, layers.FeatureBarCanvas, layers.HUDCanvas])
        {
            var place = ServiceLocator.UI.PlaceOf(layer).Transform;
            place.OffsetMin = place.OffsetMin with { Y = _hasRoom ? Height : 0 };
            DrawnHeight.FitAll(layer);
        }

        AdjustFeatureVisibility();
    }

    public void AdjustFeatureVisibility()
    {
        bool isWanted = IsWanted;
        if (isWanted)
        {
            ServiceLocator.Ads.PrepareBannerAd();
        }

        if (!isWanted || !_hasRoom || Suppress || _isBehindDialog)
        {
            HideIfShown();
        }
        else if (!IsVisible)
        {
            IsVisible = true;
            ServiceLocator.Ads.RenderBannerAd();
        }
    }

    protected override void Update()
    {
        if (_player is null)
        {
            return;
        }

        bool isBehindDialog = ServiceLocator.UI.IsDialogOpen;
        if (_hasPlayerChanged || isBehindDialog != _isBehindDialog)
        {
            (_hasPlayerChanged, _isBehindDialog) = (false, isBehindDialog);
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

    private static bool IsWanted
    {
        get
        {
            if (!GameState.HasVerifiedSubscriptionStatus || GameState.Player is { HasAdFreeTime: true } or { AwaitsSubscription: true })
            {
                return false;
            }

            var configuration = ServiceLocator.UniversalGameConfiguration;
            return configuration.Enabled
                ? GameState.Player.SecondsSinceInstall >= configuration.BannerUnlockSeconds
                : GameState.Player.AdBarTuning?.ShouldShow(AdMediationManager.AdPlacementMainAdBar, KnownETs.MainAdBarEtid).ShouldShow == true;
        }
    }
}
