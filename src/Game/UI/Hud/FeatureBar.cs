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

    /// <summary>The number of buttons that can be read at a glance, beside the one for offers and what opens next.</summary>
    private const int Places = 4;

    /// <summary>Everything that is seen of the bar.</summary>
    public SceneObject Visuals = null!;

    /// <summary>The part that slides.</summary>
    public RectTransform Container = null!;

    public Row LayoutGroup = null!;

    /// <summary>The running offers.</summary>
    public LTOHUD Offers = null!;

    /// <summary>What opens next.</summary>
    public FeatureTeaserHUD Teasers = null!;

    private readonly Pulse _looks = new(0.5);
    private List<FeatureBarButton> _buttons = [];
    private Player? _player;
    private SceneObject? _place;
    private bool _isHidden = true;

    /// <summary>The bar has come or gone, and with it the room that it takes.</summary>
    public event Action? Changed;

    /// <summary>The bar is shown: it has a button, and nobody hides it.</summary>
    public bool IsShown => Visuals.ActiveSelf;

    /// <summary>The feature has a button here now that it shares with no other.</summary>
    public bool HasOwnButton(GameFeature feature) =>
        _buttons.Exists(button => button is { Place: null, SceneObject.ActiveSelf: true } && feature.Gates.Contains(button.FeatureEtid));

    private static int GamesPlayed => GameState.Player.PlayerStats?.GamesPlayed ?? 0;

    /// <summary>Begins to follow the game. It is called once.</summary>
    public void Init()
    {
        _buttons = [.. LayoutGroup.SceneObject.Children.Select(child => child.GetComponent<FeatureBarButton>()).OfType<FeatureBarButton>()];
        ServiceLocator.UXScripts.OnBeforeUXScriptBegin += HoldStill;
        ServiceLocator.UXScripts.OnBeforeUXScriptEnded += MoveAgain;
        _player = GameState.Player;
        _player.Subscribe(CommandProcessedModelEvent.Case, OnCommandProcessed);
        UpdateFeatures();
    }

    /// <summary>Makes ready what the player is to see first.</summary>
    public async Task Prepare()
    {
        await Offers.Render();
        UpdateFeatures();
    }

    /// <summary>The bar stands over this object, wherever that moves, and is seen only while it is.</summary>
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

    /// <summary>Slides the bar out. Whoever shows it meanwhile wins.</summary>
    public async Task HideAnimated()
    {
        Container.KillTweens();
        await Container.MoveYTo(-SlideWay, SlideSeconds).Ease(Ease.InBack).OnComplete(() => SetHidden(true)).Ended;
    }

    /// <summary>Slides the bar in, unless it is there.</summary>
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

    /// <summary>Looks at all buttons anew.</summary>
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

        // A teaser takes the room of two buttons. One has room beside a full bar, too.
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

    /// <summary>Buttons get smaller when there are more than have room.</summary>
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

    /// <summary>Many commands may come at once: the next frame looks at what they have changed.</summary>
    private void OnCommandProcessed(ModelEvent evt) => _looks.Hurry();

    /// <summary>What a tutorial points at stays where it is.</summary>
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
