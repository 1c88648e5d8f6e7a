using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's face in a round frame.</summary>
public sealed class RoundAvatar : Component
{
    /// <summary>A face that the layout shows.</summary>
    public Picture Face = null!;

    /// <summary>All that is in the frame.</summary>
    public Mask Inside = null!;

    [TemplateField] private SceneObject? _shown;

    /// <summary>Shows the face of a player.</summary>
    public void Show(PlayerProfile profile) => Show(face => UIUtils.LoadPlayerProfileIcon(profile, face)).WrapErrors();

    /// <summary>Shows a face in place of the one before, which may still be on its way.</summary>
    /// <param name="load">Puts the face into an object.</param>
    public Task Show(Func<SceneObject, Task<SceneObject?>> load)
    {
        Face.Sprite = null;
        _shown.Live()?.Destroy();
        _shown = new SceneObject("face");
        UIUtils.SetParent(_shown, Inside.SceneObject, setOffsets: true);
        return load(_shown);
    }

    /// <summary>The frame may be round or square.</summary>
    protected override void Awake() => Inside.Radius = GetComponent<Panel>() is { Style: { } frame } ? frame.Radius - frame.RimWidth : Inside.Radius;
}
