/*
 * Carries the price in and the answer out; Result becomes true only on acceptance.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="UndoPowerupDialog"/>.</summary>
public sealed class UndoPowerupDialogParameters : BaseDialogParams<bool>
{
    public required bool ForceFree { get; init; }

    /// <summary>
    /// Charged only if ForceFree is false, but written to the label either way.
    /// </summary>
    public required int Cost { get; init; }
}
