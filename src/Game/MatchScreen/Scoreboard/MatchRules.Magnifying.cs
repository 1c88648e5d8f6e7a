using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// A tap on the rules enlarges them. Another tap anywhere shrinks them again.
public sealed partial class MatchRules
{
    /// <summary>The scale of the enlarged rules at the start of their animation, which matches the small ones on the table.</summary>
    private const float SmallScale = 0.4f;

    private bool _isMagnified;
    private bool _isAnimating;

    /// <summary>Covers the table while the rules are enlarged.</summary>
    public CanvasGroup MagnifyContainer { get; set; } = null!;

    /// <summary>A second copy of the rules that fills the screen.</summary>
    public MatchRules Sheet { get; set; } = null!;

    /// <summary>Shrinks the enlarged rules. Only set on the enlarged copy.</summary>
    public Action? ToggleHandler { get; set; }

    /// <summary>Enlarges or shrinks the rules. Ignored during the animation.</summary>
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
