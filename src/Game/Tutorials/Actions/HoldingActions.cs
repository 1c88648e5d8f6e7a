/*
 * Supplies the behaviour of four script actions that have nothing to start. Begin returns at once,
 * and the other members keep the defaults of IUXScriptAction, so these actions report neither a
 * dialog nor a change of screen, and have nothing to undo on completion.
 */
namespace Studio.Game;

// These actions do nothing themselves. They only pause the script until their event is raised.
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
