namespace Studio.Game;

// A chest's rewards are granted when the last gem of its door is found. If the app closes before the player sees the chest open, the rewards are
// shown on the home screen.
public sealed partial class TempleManager
{
    /// <summary>The number of the door whose chest the player hasn't seen yet.</summary>
    private const string UnseenChest = "temple_unseen_chest";

    public static void MarkChestUnseen(Player player, int door) => player.Flags[UnseenChest] = door;

    public static void MarkChestSeen() => SetFlagCommand.Create(UnseenChest, 0).Enqueue().WrapErrors();

    /// <summary>Shows the rewards of a chest that the player hasn't seen yet. Returns whether there was one.</summary>
    public async Task<bool> CelebrateUnseenChest()
    {
        int door = GameState.Player.GetFlag(UnseenChest, 0);
        if (door < 1 || GetEntityTemplate()?.Components?.Temple?.TempleConfigs.ElementAtOrDefault(door - 1) is not { } chest)
        {
            return false;
        }

        await IAPCelebrationDialog.Display(chest.Rewards, isSystemDialog: false);
        MarkChestSeen();
        return true;
    }
}
