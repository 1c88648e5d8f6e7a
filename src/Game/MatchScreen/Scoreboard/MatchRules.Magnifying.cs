using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// A tap lifts the rules off the table and makes them large; another tap anywhere puts them back.
public sealed partial class MatchRules
{
    /// <summary>How small the large rules are while they lie on the table.</summary>
    private const float SmallScale = 0.4f;

    private bool _isMagnified;
    private bool _isAnimating;

    /// <summary>Covers the table while the rules are large.</summary>
    public CanvasGroup MagnifyContainer { get; set; } = null!;

    /// <summary>The same rules, as large as the screen.</summary>
    public MatchRules Sheet { get; set; } = null!;

    /// <summary>Set on the large rules only: puts them back.</summary>
    public Action? ToggleHandler { get; set; }

    /// <summary>Taps are ignored while the rules move.</summary>
    public void ToggleMagnify()
    {
        if (ToggleHandler is not null)
        {
            ToggleHandler();
        }
        else if (!_isAnimating)
        {
            _isMagnified = !_isMagnified;
            (_isMagnified ? Expand() : Shrink(animate: true)).WrapErrors();
        }
    }

    private async Task Expand()
    {
        _isAnimating = true;
        Sheet.ToggleHandler = ToggleMagnify;
        Sheet.Fill();
        MagnifyContainer.SceneObject.SetActive(true);
        MagnifyContainer.Alpha = 0;
        MagnifyContainer.FadeTo(1, 0.25f).Ease(Ease.OutSine);
        var sheet = Sheet.Transform;
        sheet.Position = Transform.Position;
        sheet.LocalScale = new Vector3(SmallScale);
        await Move(MagnifyContainer.Transform.Position, 1, 0.35f);
        _isAnimating = false;
    }

    private async Task Shrink(bool animate)
    {
        _isAnimating = true;
        if (animate)
        {
            MagnifyContainer.FadeTo(0, 0.15f).Delay(0.2f).Ease(Ease.InCubic);
            await Move(Transform.Position, SmallScale, 0.3f);
        }

        MagnifyContainer.SafeSetActive(false);
        _isAnimating = false;
    }

    private Task Move(Vector3 place, float scale, float seconds)
    {
        Sheet.Transform.MoveWorldTo(place, seconds).Ease(Ease.OutCubic);
        return Sheet.Transform.ScaleTo(scale, seconds).Ease(Ease.OutCubic).Ended;
    }
}
