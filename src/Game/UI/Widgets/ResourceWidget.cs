using System.Globalization;
using Studio.Engine;

namespace Studio.Game;

/// <summary>The purse of one of the player's resources: it follows every change and is where rewards of that resource fly to.</summary>
public partial class ResourceWidget : Component
{
    public const float FollowSeconds = 1;

    /// <summary>How long the purse waits before it counts a new reward: a dialog that shows it may take it out until then.</summary>
    private const float TakeOutSeconds = 0.05f;

    private static readonly Logger _log = Logger.For<ResourceWidget>();

    /// <summary>Where the shop is told that the player came from.</summary>
    public string StatsSource = "";

    public Tooltip? Tooltip;
    public SceneObject? BadgeContainer;
    public TextLabel? BadgeLabel => BadgeContainer.Live()?.GetComponentInChildren<TextLabel>(includeInactive: true);

    /// <summary>Where rewards fly to, if not to the icon.</summary>
    public SceneObject? DooberMarker;

    private readonly Pulse _looks = new(0.5);
    private EntityTemplate? _resourceEt;
    private Player? _player;
    private Tween? _tween;

    public TextLabel CurrencyLabel => Purse.Label;

    public Picture Icon => Purse.Icon;

    public RectTransform IconRt => Icon.Transform;

    /// <summary>Where rewards fly to.</summary>
    public RectTransform Target => DooberMarker.Live()?.Transform ?? IconRt;

    /// <summary>The resource that is shown; 0 before there is one.</summary>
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

    /// <summary>Rolls from what is shown to what the player has.</summary>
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

    /// <summary>Counts the rewards of the collection that wait to be collected; other resources have no badge.</summary>
    public void UpdateBadge()
    {
        if (_resourceEt?.EntityTemplateId == KnownETs.ResourceCollectionLevel)
        {
            ShowBadge(GameState.Player.CollectionLevelThresholdsUncollected.Count);
        }
    }

    /// <summary>Tells how much waits where the purse leads; nothing for 0.</summary>
    public void ShowBadge(int count)
    {
        BadgeContainer.SafeSetActive(count > 0);
        BadgeLabel.SafeSetText(StringUtils.FormatNumber(count));
    }

    /// <summary>What is hidden doesn't listen: it is told all when it is shown.</summary>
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

    /// <summary>Rewards of the collection come and go while the purse is in sight.</summary>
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
