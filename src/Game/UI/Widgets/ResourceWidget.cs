using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The purse of one of the player's resources. It follows every change, and is the target of flying rewards.</summary>
public partial class ResourceWidget : Component
{
    public const float FollowSeconds = 1;

    /// <summary>
    /// Seconds to wait before a new reward is counted. This gives a dialog time to exclude the reward with a <see cref="RewardFlight"/>.
    /// </summary>
    private const float TakeOutSeconds = 0.05f;

    private static readonly Logger _log = Logger.For<ResourceWidget>();

    /// <summary>Tells the shop's statistics where the player came from.</summary>
    public string StatsSource = "";

    public Tooltip? Tooltip;
    public SceneObject? BadgeContainer;
    public TextLabel? BadgeLabel => BadgeContainer.Live()?.GetComponentInChildren<TextLabel>(includeInactive: true);

    /// <summary>The target of flying rewards. Defaults to the icon.</summary>
    public SceneObject? DooberMarker;

    private readonly Pulse _looks = new(0.5);
    private EntityTemplate? _resourceEt;
    private Player? _player;
    private Tween? _tween;

    public TextLabel CurrencyLabel => Purse.Label;

    public Picture Icon => Purse.Icon;

    public RectTransform IconRt => Icon.Transform;

    /// <summary>The target of flying rewards.</summary>
    public RectTransform Target => DooberMarker.Live()?.Transform ?? IconRt;

    /// <summary>The template id of the resource, or 0 before <see cref="Init(int)"/>.</summary>
    public int ResourceEtid => _resourceEt?.EntityTemplateId ?? 0;

    public int CurrentRenderedAmount { get; private set; }

    private Purse Purse => field ??= GetComponent<Purse>()!;

    private int CurrentValue => Math.Max(
        0, GameState.Player.GetResourceValue(_resourceEt, GameTime.Now, includeExpiring: true) - (ResourceWidgets.Current?.OnTheWay(ResourceEtid) ?? 0));

    public void Init(int resourceEtid) => Init(GameState.Player.GetEntityTemplateById(resourceEtid));

    public void Init(EntityTemplate? resourceEt)
    {
        if (resourceEt?.Components?.Resource is null)
        {
            _log.Error($"cannot init resource widget with etid {resourceEt?.EntityTemplateId} missing Resource component");
            return;
        }

        _resourceEt = resourceEt;
        SetToCurrentValue();
        SetIcon();
        Subscribe();
        UpdateBadge();
    }

    public void SetToCurrentValue()
    {
        if (_resourceEt is not null)
        {
            KillTween();
            SetAmount(CurrentValue);
        }
    }

    public void SetAmount(int amount)
    {
        CurrentRenderedAmount = Math.Max(0, amount);
        CurrencyLabel.Text = Purse.Write(CurrentRenderedAmount);
    }

    /// <summary>Counts from the displayed amount to the player's current amount.</summary>
    public void TweenToCurrentValue(float duration) => TweenToCurrentValue(duration, 0);

    private void TweenToCurrentValue(float duration, float delay)
    {
        if (_resourceEt is not null)
        {
            KillTween();
            CurrencyLabel.EvenDigits = true;
            _tween = Tween.Value(CurrentRenderedAmount, CurrentValue, duration, SetAmount).Delay(delay).Ease(Ease.OutSine).On(this);
        }
    }

    public void KillTween() => _tween?.Kill();

    public int GetCurrentRenderedAmount() => CurrentRenderedAmount;

    public void SetIcon()
    {
        if (_resourceEt?.Components?.Asset?.Icon is { } icon)
        {
            UIUtils.SetSprite(Icon, icon).WrapErrors();
        }
        else
        {
            _log.Error($"cannot set icon for resource widget etid {_resourceEt?.EntityTemplateId} has no Asset component");
        }
    }

    /// <summary>Shows the number of collection rewards that can be claimed. Other resources have no badge.</summary>
    public void UpdateBadge()
    {
        if (_resourceEt?.EntityTemplateId == KnownETs.ResourceCollectionLevel)
        {
            ShowBadge(GameState.Player.CollectionLevelThresholdsUncollected.Count);
        }
    }

    /// <summary>Shows the number of things that are waiting for the player behind the purse; 0 hides the badge.</summary>
    public void ShowBadge(int count)
    {
        BadgeContainer.SafeSetActive(count > 0);
        BadgeLabel.SafeSetText(StringUtils.FormatNumber(count));
    }

    /// <summary>Subscribes to changes of the resource while the purse is visible. A hidden purse is updated when it is shown again.</summary>
    public void Subscribe()
    {
        UnSubscribe();
        if (_resourceEt is not null && IsActiveAndEnabled)
        {
            _player = GameState.Player;
            _player.Subscribe(ResourceChangedModelEvent.Case, OnResourceChanged);
        }
    }

    public void UnSubscribe()
    {
        _player?.Unsubscribe(ResourceChangedModelEvent.Case, OnResourceChanged);
        _player = null;
    }

    protected override void Awake() => ResourceWidgets.Current?.Add(this);

    protected override void OnEnable()
    {
        if (_resourceEt is not null)
        {
            SetToCurrentValue();
            Subscribe();
            UpdateBadge();
        }
    }

    /// <summary>The number of collection rewards can change while the purse is visible.</summary>
    protected override void Update()
    {
        if (ResourceEtid == KnownETs.ResourceCollectionLevel && _looks.Beats())
        {
            UpdateBadge();
        }
    }

    protected override void OnDisable()
    {
        KillTween();
        UnSubscribe();
    }

    protected override void OnDestroy()
    {
        UnSubscribe();
        ResourceWidgets.Current?.Remove(this);
    }

    private void OnResourceChanged(ModelEvent evt)
    {
        if (evt.ResourceChanged.ResourceChanged == _resourceEt?.EntityTemplateId.ToString(CultureInfo.InvariantCulture))
        {
            TweenToCurrentValue(FollowSeconds, TakeOutSeconds);
        }
    }
}
