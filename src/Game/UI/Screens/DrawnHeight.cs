using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Scales a screen down as a whole when an advert below it reduces its height, so that its layout stays the same at full width. A visible screen
/// animates the change; a screen that appears has the new size from the start, and one that disappears keeps its old size.
/// </summary>
public sealed class DrawnHeight : Component
{
    private const float MoveSeconds = 0.2f;

    private Vector2 _room;

    /// <summary>The height that the screen is currently laid out for.</summary>
    private float _height;

    private Tween? _move;
    private float _target;

    protected override void Awake() => Fit();

    protected override void LateUpdate() => Fit();

    /// <summary>Resizes all screens of a layer immediately, before anything reads their size.</summary>
    public static void FitAll(SceneObject layer)
    {
        foreach (var screen in layer.GetComponentsInChildren<DrawnHeight>())
        {
            screen.Fit();
        }
    }

    private void Fit()
    {
        var room = SceneObject.Parent?.Transform.Size ?? EngineApp.ScreenSize;
        var state = GetComponent<ScreenView>()?.State;
        if (state == ScreenState.Shown && _height > 0)
        {
            Follow(room.Y);
        }
        else if (state != ScreenState.Hidding || _height <= 0)
        {
            _move?.Kill();
            _height = _target = room.Y;
        }

        var wanted = new Vector2(room.X, _height);
        float scale = Math.Clamp(_height / EngineApp.ScreenSize.Y, 0.5f, 1);
        if (Transform.LocalScale.X != scale || _room != room)
        {
            _room = room;
            Transform.LocalScale = new Vector3(scale, scale, 1);
            Transform.SizeDelta = wanted / scale - room;

            // Keeps the upper edge in place.
            Transform.AnchoredPosition = Transform.AnchoredPosition with { Y = (room.Y - _height) / 2 };
        }
    }

    private void Follow(float height)
    {
        if (height != _target)
        {
            _target = height;
            _move?.Kill();
            _move = Tween.Value(_height, height, MoveSeconds, value => _height = value).Ease(Ease.OutSine).On(this);
        }
    }
}
