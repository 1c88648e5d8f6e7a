using System.Numerics;

namespace Studio.Game;

// An advert below the game takes some of the table's height.
public sealed partial class GameScreenView
{
    /// <summary>Above are the chest, the videos and what repeats a roll: they stay in reach.</summary>
    private const float TopOfButtons = 1606;

    private const float UsualGapBelowButtons = 96;

    /// <summary>Their bases and an edge.</summary>
    private const float LeastGapBelowButtons = 18;

    private float _height;

    protected override void LateUpdate()
    {
        base.LateUpdate();
        if (Transform.Height != _height)
        {
            _height = Transform.Height;
            FitButtons();
        }
    }

    private void FitButtons()
    {
        var buttons = ButtonContainer.Transform;
        float room = _height - TopOfButtons - LeastGapBelowButtons;
        float scale = MathF.Min(1, room / buttons.Height);
        buttons.LocalScale = new Vector3(scale, scale, 1);
        float gap = scale < 1 ? LeastGapBelowButtons : UsualGapBelowButtons;
        buttons.AnchoredPosition = new Vector2(0, gap + buttons.Height * scale / 2);
    }
}
