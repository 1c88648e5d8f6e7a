using Studio.Engine;

namespace Studio.Game;

/// <summary>A state of a <see cref="StateSwitch"/>: its name and the objects that are visible in it.</summary>
public sealed class StateSwitchObjects : ITemplateRecord
{
    public string Name = "";
    public List<SceneObject?> Objects = [];
}
