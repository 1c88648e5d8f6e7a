using Studio.Engine;

namespace Studio.Game;

/// <summary>A chest that opens and shows what the player got.</summary>
public sealed class ChestOverlayDialog : BaseDialog<ChestOverlayDialogParameters>
{
    private const double ClosedSeconds = 0.7;

    public Picture Chest = null!;
    public Particles Glitter = null!;
    public SceneObject Rewards = null!;
    public RewardLineItem RewardTemplate = null!;

    /// <summary>Ends when the player has closed it.</summary>
    public static Task<bool> Display(string chestType, IEnumerable<Grant> grants, bool systemDialog) =>
        new ChestOverlayDialogParameters { ChestType = chestType, Grants = [.. grants], IsSystemDialog = systemDialog }.Open();

    protected override void Show()
    {
        Chest.SafeSetSprite("icons/chest-" + Parameters.ChestType);
        ServiceLocator.Sound.PlayClip("ChestAppear");
        Open().WrapErrors();
    }

    private async Task Open()
    {
        await Wait(ClosedSeconds);
        ServiceLocator.Sound.PlayClip("ChestOpen");
        Chest.SafeSetSprite($"icons/chest-{Parameters.ChestType}-open");
        Chest.GetComponent<ClipPlayer>()!.Play("open");
        Glitter.Play();
        foreach (var grant in Parameters.Grants)
        {
            var item = RewardTemplate.SceneObject.Clone(Rewards).GetComponent<RewardLineItem>()!;
            item.Render(grant);
            item.SceneObject.GetOrAddComponent<ClipPlayer>().Play("pop-in");
            await Wait(0.15);
        }
    }
}
