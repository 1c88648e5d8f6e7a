using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>A tutorial's layer above the screen, with its text, the character who speaks it, and a pointing hand.</summary>
public sealed class TutorialOverlay : Component
{
    private const string Layout = "UI/Tutorials/TutorialOverlay";

    /// <summary>How much higher the hand is placed above a tab, so that the tab's icon stays visible.</summary>
    private const float RoomForIcon = 64;

    /// <summary>The text boxes, each named after its position.</summary>
    public List<TutorialTextLayout> NarrativeLayouts = [];

    /// <summary>The gestures, each named after its type.</summary>
    public List<TutorialGesture> Gestures = [];

    private UXScriptAction _action = null!;
    private bool _isGestureMissing;
    private UXHighlightableElement? _target;
    private Vector3 _targetPosition;
    private IDisposable? _suppression;

    /// <summary>The copy of a gesture that has been attached to an element of the screen.</summary>
    public TutorialGesture? GestureInstance { get; private set; }

    public static async Task<TutorialOverlay> Create()
    {
        var overlay = await ServiceLocator.AssetManager.CreateAsset<TutorialOverlay>(Layout)
            ?? throw new FileNotFoundException($"There is no layout '{Layout}'.");
        overlay.SceneObject.SetParent(SceneBindings.Instance!.UI.FTUE.BaseCanvas);
        overlay.Transform.Stretch();
        overlay.FitScreen();
        return overlay;
    }

    public void Display(UXScriptAction action)
    {
        _action = action;
        foreach (var layout in NarrativeLayouts)
        {
            bool isWanted = action.TutorialOverlay.BodyText is not null && layout.SceneObject.Name == action.TutorialOverlay.OverlayType.ToString();
            layout.SceneObject.SetActive(isWanted);
            if (isWanted)
            {
                layout.Render(action);
            }
        }

        _suppression ??= MainAdBanner.SuppressForNow();
        LayoutGestures();
    }

    public void BeginHide()
    {
        GestureInstance.Live()?.SceneObject.Destroy();
        SceneObject.Destroy();
    }

    /// <summary>Completes when the character has finished their jump for joy.</summary>
    public Task CelebrateTiluna() => SceneObject.GetComponentsInChildren<TilunaView>().FirstOrDefault()?.PlayCelebrate() ?? Task.CompletedTask;

    protected override void OnDestroy() => _suppression?.Dispose();

    protected override void Update()
    {
        if (_isGestureMissing || (_target.Live() is { } target && target.Transform.Position != _targetPosition))
        {
            LayoutGestures();
        }
    }

    /// <summary>
    /// While a tutorial runs, the space of the banner advert stays free. Scales the overlay down like the screen below, so that its parts stay
    /// aligned with it.
    /// </summary>
    private void FitScreen()
    {
        float height = ServiceLocator.UI.PlaceOf(ServiceLocator.UI.SceneCanvas).Transform.Height;
        Transform.LocalScale = new Vector3(height / EngineApp.ScreenSize.Y);
        Transform.AnchoredPosition = new(0, (EngineApp.ScreenSize.Y - height) / 2);
    }

    private void LayoutGestures()
    {
        var tutorial = _action.TutorialOverlay;
        TutorialGesture? gesture = null;
        foreach (var candidate in Gestures)
        {
            bool isWanted = candidate.SceneObject.Name == tutorial.GestureType;
            candidate.SceneObject.SetActive(isWanted && !tutorial.ReparentGesture);
            gesture = isWanted ? candidate : gesture;
        }

        if (gesture is null || tutorial.GestureTarget is null)
        {
            return;
        }

        var target = ServiceLocator.UI.GetHighlightableElements(tutorial.GestureTarget.Name, errorOnMissing: false).FirstOrDefault();
        _isGestureMissing = tutorial.ReparentGesture && target is null;
        if (target is null)
        {
            return;
        }

        var offset = tutorial.GestureOffset is { } vector ? new Vector3(vector.X, vector.Y, vector.Z) : Vector3.Zero;
        if (!tutorial.ReparentGesture)
        {
            _target = target;
            _targetPosition = target.Transform.Position;
            PointAt(target, gesture.Transform, offset);
            return;
        }

        var copy = gesture.SceneObject.Clone(target.SceneObject);
        copy.Name = $"{gesture.SceneObject.Name}-{target.SceneObject.Name}";
        copy.SetActive(true);
        copy.Transform.LocalPosition = offset;
        GestureInstance = copy.GetComponent<TutorialGesture>();
    }

    /// <summary>Places the hand below its target. If it would leave the screen there, it is placed above, pointing down.</summary>
    private static void PointAt(UXHighlightableElement target, RectTransform hand, Vector3 offset)
    {
        hand.Position = target.Transform.Position;
        bool isBelowScreen = hand.LocalPosition.Y + offset.Y - hand.Height / 2 < -EngineApp.ScreenSize.Y / 2;
        hand.LocalPosition += isBelowScreen ? new Vector3(0, RoomForIcon, 0) - offset : offset;
        hand.Rotation = isBelowScreen ? 180 : 0;
    }
}
