using Studio.Engine;

namespace Studio.Game;

/// <summary>Shows a picture to cut the player's face from. The answer tells whether the player has it now.</summary>
public sealed class SetCustomProfilePictureDialogParams : BaseDialogParams<bool>
{
    public SetCustomProfilePictureDialogParams() => IsSystemDialog = true;

    public required Sprite Picture { get; init; }
}
