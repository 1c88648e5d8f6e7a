using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's face in a round frame.</summary>
public sealed class RoundAvatar : Component
{
    public Picture Face = null!;

    /// <summary>Shows the face of a player.</summary>
    public void Show(PlayerProfile profile)
    {
        Face.Sprite = null;
        Face.SceneObject.DestroyAllChildren();
        UIUtils.LoadPlayerProfileIcon(profile, Face.SceneObject).WrapErrors();
    }
}
