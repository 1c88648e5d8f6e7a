namespace Studio.Game;

// These only hold the script until what they wait for has come.
public sealed partial class UXScriptActionHold : IUXScriptAction
{
    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig)
    {
    }
}

public sealed partial class UXScriptActionSetLockWord : IUXScriptAction
{
    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig)
    {
    }
}

public sealed partial class UXScriptActionToggleGameInput : IUXScriptAction
{
    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig)
    {
    }
}

public sealed partial class UXScriptActionMoveMapBoardPiece : IUXScriptAction
{
    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig)
    {
    }
}
