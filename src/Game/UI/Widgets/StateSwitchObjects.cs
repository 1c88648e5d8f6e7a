using Studio.Engine;

namespace Studio.Game;

/// <summary>One state of a <see cref="StateSwitch"/>: its name and what shows in it.</summary>
public sealed class StateSwitchObjects : ITemplateRecord
{
    public string Name = "";
    public List<SceneObject?> Objects = [];
}
