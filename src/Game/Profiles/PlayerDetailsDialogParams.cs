/*
 * Carries the profile that the dialog renders before any reload.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="PlayerDetailsDialog"/>.</summary>
public sealed class PlayerDetailsDialogParams : BaseDialogParams<bool>
{
    public required PlayerProfile Profile { get; init; }
}
