using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's face in a round frame.</summary>
public sealed class RoundAvatar : Component
{
    public Picture Face = null!;

    /// <summary>Shows the face of a player.</summary>
    public void Show(PlayerProfile profile) => Show(face => UIUtils.LoadPlayerProfileIcon(profile, face)).WrapErrors();

    /// <summary>Shows a face in place of the one before, which may still be on its way.</summary>
    /// <param name="load">Puts the face into an object.</param>
    public Task Show(Func<SceneObject, Task<SceneObject?>> load)
    {
        Face.Sprite = null;
        Face.SceneObject.DestroyAllChildren();
        var place = new SceneObject("face");
        UIUtils.SetParent(place, Face.SceneObject, setOffsets: true);
        return load(place);
    }
}
