/*
 * Carries the member to act on and the profile to display; both are mandatory.
 */
namespace Studio.Game;

/// <summary>Parameters of <see cref="EditTeamMemberDialog"/>.</summary>
public sealed class EditTeamMemberDialogParams : BaseDialogParams<bool>
{
    public required TeamMember Member { get; init; }

    public required PlayerProfile Profile { get; init; }
}
