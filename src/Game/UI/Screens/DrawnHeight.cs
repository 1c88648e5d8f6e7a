using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

/// <summary>
/// Keeps everything on a screen where it was drawn to be: while an advert stands below, the screen gets smaller as a whole, and has the
/// full width all the same. The player sees it move; a screen that comes has its size already, and one that goes keeps it.
/// </summary>
public sealed class DrawnHeight : Component
{
    private const float MoveSeconds = 0.2f;

    private Vector2 _room;

    /// <summary>The height for which the screen is laid out now.</summary>
    private float _height;

    private Tween? _move;
    private float _target;

    protected override void Awake() => Fit();

    protected override void LateUpdate() => Fit();

    /// <summary>Fits all screens of a layer at once, before anything on them asks for its size.</summary>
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

            // The upper edge stays where it is.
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
