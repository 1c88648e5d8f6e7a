namespace Studio.Game;

public sealed partial class Player
{
    public bool HasCompletedTutorial => CheckFlag("tutorial_complete", false, 0);

    public int GetFlag(string name, int defaultValue) => Flags.TryGetValue(name, out int value) ? value : defaultValue;

    /// <summary>Returns whether a flag is greater than a value, or <paramref name="defaultValue"/> if it was never set.</summary>
    public bool CheckFlag(string name, bool defaultValue, int checkVal) =>
        Flags.TryGetValue(name, out int value) ? value > checkVal : defaultValue;

    public bool IsUXScriptComplete(EntityTemplate et) => IsUXScriptComplete(et.EntityTemplateId);

    public bool IsUXScriptComplete(int entityTemplateId) => CheckFlag($"UXScript_{entityTemplateId}", false, 0);

    public void MarkUXScriptComplete(EntityTemplate et) => Flags[$"UXScript_{et.EntityTemplateId}"] = 1;
}
