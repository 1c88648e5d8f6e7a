using Studio.Engine;

namespace Studio.Game;

/// <summary>A player's picture in a round frame.</summary>
public sealed class RoundAvatar : Component
{
    /// <summary>A picture that is set in the layout.</summary>
    public Picture Face = null!;

    /// <summary>The mask around everything in the frame.</summary>
    public Mask Inside = null!;

    [TemplateField] private SceneObject? _shown;

    /// <summary>Shows a player's picture.</summary>
    public void Show(PlayerProfile profile) => Show(face => UIUtils.LoadPlayerProfileIcon(profile, face)).WrapErrors();

    /// <summary>Replaces the current picture, even if that is still loading.</summary>
    /// <param name="load">Loads the picture into the given object.</param>
    public Task Show(Func<SceneObject, Task<SceneObject?>> load)
    {
        Face.Sprite = null;
        _shown.Live()?.Destroy();
        _shown = new SceneObject("face");
        UIUtils.SetParent(_shown, Inside.SceneObject, setOffsets: true);
        return load(_shown);
    }

    /// <summary>The frame can be round or square.</summary>
    protected override void Awake() => Inside.Radius = GetComponent<Panel>() is { Style: { } frame } ? frame.Radius - frame.RimWidth : Inside.Radius;
}
