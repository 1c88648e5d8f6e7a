using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// The row of features above the home screen. A feature joins it with one line in <c>assets/UI/Widgets/FeatureBar.xml</c>, which
/// names the class of its <see cref="FeatureBarButton"/>.
/// </summary>
public sealed class FeatureBar : Component
{
    private const float SlideSeconds = 0.3f;
    private const float SlideWay = 1050;

    /// <summary>Maximum number of feature buttons, so that players can take them in at a glance. The offers and the teasers don't count.</summary>
    private const int Places = 4;

    /// <summary>The parent of all visible parts of the bar.</summary>
    public SceneObject Visuals = null!;

    /// <summary>The part that slides in and out.</summary>
    public RectTransform Container = null!;

    public Row LayoutGroup = null!;

    /// <summary>The running offers.</summary>
    public LTOHUD Offers = null!;

    /// <summary>Announces the features that open next.</summary>
    public FeatureTeaserHUD Teasers = null!;

    private readonly Pulse _looks = new(0.5);
    private List<FeatureBarButton> _buttons = [];
    private Player? _player;
    private SceneObject? _place;
    private bool _isHidden = true;

    /// <summary>Raised when the bar appears or disappears, which changes the space for the content below it.</summary>
    public event Action? Changed;

    /// <summary>True if the bar isn't hidden and has at least one button.</summary>
    public bool IsShown => Visuals.ActiveSelf;

    /// <summary>Returns true if the bar currently shows a button of this feature that doesn't share its place.</summary>
    public bool HasOwnButton(GameFeature feature) =>
        _buttons.Exists(button => button is { Place: null, SceneObject.ActiveSelf: true } && feature.Gates.Contains(button.FeatureEtid));

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    /// <summary>Starts to follow the state of the game. Must be called only once.</summary>
    public void Init()
    {
        _buttons = [.. LayoutGroup.SceneObject.Children.Select(child => child.GetComponent<FeatureBarButton>()).OfType<FeatureBarButton>()];
        ServiceLocator.UXScripts.OnBeforeUXScriptBegin += HoldStill;
        ServiceLocator.UXScripts.OnBeforeUXScriptEnded += MoveAgain;
        _player = GameState.Player;
        _player.Subscribe(CommandProcessedModelEvent.Case, OnCommandProcessed);
        UpdateFeatures();
    }

    /// <summary>Loads the offers and buttons before the bar is first shown.</summary>
    public async Task Prepare()
    {
        await Offers.Render();
        UpdateFeatures();
    }

    /// <summary>Keeps the bar at the position of this object, and shows it only while this object is visible.</summary>
    public void StandOn(SceneObject place)
    {
        _place = place;
        Follow();
    }

    public void HideImmediate() => SetHidden(true);

    public void ShowImmediate() => SetHidden(false);

    public void SetHidden(bool isHidden)
    {
        Container.KillTweens();
        Container.AnchoredPosition = Vector2.Zero;
        _isHidden = isHidden;
        UpdateFeatureVisibility();
    }

    /// <summary>Slides the bar out. Showing it in the meantime cancels this.</summary>
    public async Task HideAnimated()
    {
        Container.KillTweens();
        await Container.MoveYTo(-SlideWay, SlideSeconds).Ease(Ease.InBack).OnComplete(() => SetHidden(true)).Ended;
    }

    /// <summary>Slides the bar in if it is hidden.</summary>
    public async Task ShowAnimated()
    {
        if (_isHidden)
        {
            Container.AnchoredPosition = new Vector2(0, -SlideWay);
            _isHidden = false;
        }

        UpdateFeatureVisibility();
        Container.KillTweens();
        await Container.MoveYTo(0, SlideSeconds).Ease(Ease.OutBack).Ended;
    }

    /// <summary>Updates all buttons.</summary>
    public void UpdateFeatures()
    {
        var shown = _buttons.FindAll(button => button.CanShow());
        int places = FeatureTeaserHUD.IsAllOpen ? Places + 1 : Places;
        if (shown.Count > places)
        {
            shown = [.. shown.GroupBy(button => (object?)button.Place ?? button).Select(place => BaseHUDButton.Choose([.. place])!)];
        }

        while (shown.Count > places && shown.FindLast(button => button is { HasTab: true, HasNews: false }) is { } spare)
        {
            shown.Remove(spare);
        }

        foreach (var button in _buttons)
        {
            if (shown.Contains(button))
            {
                button.Render();
            }
            else
            {
                button.Hide();
            }
        }

        // A teaser is as wide as two buttons. Even a full bar has space for one.
        Teasers.UpdateButtons(GamesPlayed == 0 ? 0 : (places - shown.Count + 2) / 2);
        UpdateFeatureVisibility();
        FitRow();
    }

    protected override void Update()
    {
        if (_player is not null && _looks.Beats())
        {
            UpdateFeatures();
        }
    }

    protected override void LateUpdate() => Follow();

    protected override void OnDestroy()
    {
        _player?.Unsubscribe(CommandProcessedModelEvent.Case, OnCommandProcessed);
        ServiceLocator.UXScripts.OnBeforeUXScriptBegin -= HoldStill;
        ServiceLocator.UXScripts.OnBeforeUXScriptEnded -= MoveAgain;
    }

    private void UpdateFeatureVisibility()
    {
        bool isShown = !_isHidden && (Teasers.SceneObject.ActiveSelf || _buttons.Exists(button => button.SceneObject.ActiveSelf));
        if (Visuals.ActiveSelf != isShown)
        {
            Visuals.SetActive(isShown);
            Changed?.Invoke();
        }
    }

    /// <summary>Shrinks the row if its buttons don't fit.</summary>
    private void FitRow()
    {
        float all = -LayoutGroup.Spacing;
        foreach (var child in LayoutGroup.SceneObject.Children)
        {
            all += child.ActiveSelf && child.GetComponent<LayoutItem>()?.IsIgnored != true ? child.Transform.Width + LayoutGroup.Spacing : 0;
        }

        float scale = MathF.Min(1, LayoutGroup.Transform.Width / MathF.Max(1, all));
        if (LayoutGroup.Transform.LocalScale.X != scale)
        {
            LayoutGroup.Transform.SafeSetScale(scale);
        }
    }

    private void Follow()
    {
        var place = _place.Live();
        bool isSeen = place?.ActiveInHierarchy == true;
        Container.SceneObject.SetActive(isSeen);
        if (isSeen && Transform.Position != place!.Transform.Position)
        {
            Transform.Position = place.Transform.Position;
        }
    }

    /// <summary>Several commands can be processed in one frame, so the buttons are updated once, in the next frame.</summary>
    private void OnCommandProcessed(ModelEvent evt) => _looks.Hurry();

    /// <summary>Keeps the buttons in place while a tutorial points at one of them.</summary>
    private void HoldStill(EntityTemplate script)
    {
        UpdateFeatures();
        _ = LayoutGroup.Transform.Size;
        LayoutGroup.Enabled = false;
    }

    private void MoveAgain(EntityTemplate script)
    {
        LayoutGroup.Enabled = true;
        UpdateFeatures();
    }
}
