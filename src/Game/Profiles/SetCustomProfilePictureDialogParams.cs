using Studio.Engine;

namespace Studio.Game;

/// <summary>Parameters of <see cref="SetCustomProfilePictureDialog"/>. The result is whether the picture was uploaded.</summary>
public sealed class SetCustomProfilePictureDialogParams : BaseDialogParams<bool>
{
    public SetCustomProfilePictureDialogParams() => IsSystemDialog = true;

    public required Sprite Picture { get; init; }
}
