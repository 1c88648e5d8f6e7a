using Studio.Engine;

namespace Studio.Game;

/// <summary>The way into the temple on the home screen, while it is open: how long that is, and how many pickaxes wait.</summary>
public sealed class TempleHudButton : BaseHUDButton
{
    public SceneObject PickaxeBadge = null!;
    public TextLabel PickaxeLabel = null!;

    public override bool CanShow() => ServiceLocator.Temple.IsActive;

    public override void Render()
    {
        base.Render();
        int pickaxes = TempleManager.Pickaxes;
        PickaxeBadge.SetActive(pickaxes > 0);
        PickaxeLabel.Text = StringUtils.FormatNumber(pickaxes);
    }

    private Task OnPlayClicked() => ServiceLocator.Temple.BeginPlay("hud");
}
