using Studio.Engine;

namespace Studio.Game;

/// <summary>The character who guides the player through the tutorials.</summary>
public sealed class TilunaView : Component, IPassingOverlay
{
    private const float Height = 110;
    private const float HalfJumpSeconds = 0.22f;
    private const int HalfJumps = 4;

    public RectTransform Figure = null!;

    /// <summary>Plays a jump for joy. Completes when the animation ends.</summary>
    public Task PlayCelebrate() => Figure.MoveYTo(Height, HalfJumpSeconds).Ease(Ease.OutQuad).Loop(HalfJumps, LoopKind.Yoyo).Ended;
}
