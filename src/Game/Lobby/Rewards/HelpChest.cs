using Studio.Engine;

namespace Studio.Game;

/// <summary>One of the daily chests in the help dialog: already open, being filled, or still locked.</summary>
public sealed class HelpChest : Component
{
    public StateSwitch Icon = null!;

    /// <summary>The opened version of the same chest.</summary>
    public StateSwitch Opened = null!;
    public SceneObject Done = null!;
    public SceneObject Next = null!;
    public TextLabel Label = null!;

    public void Setup(TurnProgressChestTuning chest, bool isOpen, bool isNext)
    {
        Icon.State = Opened.State = chest.ChestType;
        Icon.SceneObject.SetActive(!isOpen);
        Opened.SceneObject.SetActive(isOpen);
        Done.SetActive(isOpen);
        Next.SetActive(isNext);
        Label.Text = Loc.alize("chest_help_turns", "turns", StringUtils.FormatNumber(chest.Goal));
    }
}
