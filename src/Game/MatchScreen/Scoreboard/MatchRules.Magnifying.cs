using System.Numerics;
using Studio.Engine;

namespace Studio.Game;

// A tap lifts a copy of the table off the board and makes it large; another tap anywhere puts it back.
public sealed partial class MatchRules
{
    private const float MagnifiedScale = 2.4f;

    /// <summary>In its own units the copy is wider than the table beside the board, so that six dice have room.</summary>
    private const float ExtraWidth = 104;

    private MatchRules? _rulesCopy;
    private bool _isMagnified;
    private bool _isAnimating;
    private Vector3 _originalPlace;

    /// <summary>Covers the table while the copy is shown.</summary>
    public CanvasGroup MagnifyContainer { get; set; } = null!;

    /// <summary>Set on the copy only: the table that it was made from.</summary>
    public Action? ToggleHandler { get; set; }

    /// <summary>Taps are ignored while the copy moves.</summary>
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
        MagnifyContainer.SceneObject.SetActive(true);
        MagnifyContainer.Alpha = 0;
        MagnifyContainer.FadeTo(1, 0.25f).Ease(Ease.OutSine);
        var copy = SceneObject.Clone(SceneObject.Parent);
        _originalPlace = copy.Transform.Position;
        copy.SetParent(MagnifyContainer.SceneObject, keepWorldPlace: true);
        _rulesCopy = copy.GetComponent<MatchRules>()!;
        _rulesCopy.ToggleHandler = ToggleMagnify;
        _rulesCopy.MagnifiedBack.SetActive(true);
        copy.Transform.SetSize(new Vector2(copy.Transform.Width + ExtraWidth, copy.Transform.Height));
        foreach (var item in copy.GetComponentsInChildren<MatchRulesItem>())
        {
            item.Widen(ExtraWidth);
        }

        await Move(copy.Transform, MagnifyContainer.Transform.Position, MagnifiedScale, 0.35f);
        _isAnimating = false;
    }

    private async Task Shrink(bool animate)
    {
        _isAnimating = true;
        if (animate && _rulesCopy.Exists())
        {
            MagnifyContainer.FadeTo(0, 0.15f).Delay(0.2f).Ease(Ease.InCubic);
            await Move(_rulesCopy.Transform, _originalPlace, 1, 0.3f);
        }

        _rulesCopy.Live()?.SceneObject.Destroy();
        _rulesCopy = null;
        MagnifyContainer.SafeSetActive(false);
        _isAnimating = false;
    }

    private static Task Move(RectTransform copy, Vector3 place, float scale, float seconds)
    {
        copy.MoveWorldTo(place, seconds).Ease(Ease.OutCubic);
        return copy.ScaleTo(scale, seconds).Ease(Ease.OutCubic).Ended;
    }
}
