using Studio.Engine;

namespace Studio.Game;

/// <summary>The state for one variant of an experiment.</summary>
public sealed class ExperimentStateSwitchItem : ITemplateRecord
{
    public int ExperimentVariant;
    public string StateName = "";
}
