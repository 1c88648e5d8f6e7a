/*
 * Opens the dialog for the entity template named in the action, without waiting for it.
 */
namespace Studio.Game;

/// <summary>Shows the player a one-time gift.</summary>
public sealed partial class UXScriptActionSingletimeReward : IUXScriptAction
{
    public bool OpensDialog => true;

    public void Begin(UXScriptDriver driver, EntityTemplate containingET, UXScriptAction actionConfig) =>
        SingleTimeGrantDialog.Display(EntityTemplateId).WrapErrors();
}
