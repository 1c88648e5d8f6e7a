namespace Studio.Game;

/// <summary>One device at a time plays, the one on which the player has started the game last. The others are told at once.</summary>
internal static class OneDevice
{
    private const double SecondsForChange = 2;

    public static void Watch(ChatManager chat)
    {
        chat.OnCalledAway += () => HandOver(chat).WrapErrors();
        chat.OnRefused += () => ServiceLocator.StorageManager.ValidateSession().WrapErrors();
    }

    /// <summary>The other device waits for what was played here, until the line closes.</summary>
    private static async Task HandOver(ChatManager chat)
    {
        if (ServiceLocator.SimulationManager is LocalSimulationManager simulation)
        {
            await simulation.HandOver(tell: MainGame.Instance.OnStorageSessionInvalidated).UntilRestart();
        }

        chat.TearDown();

        // The password may be another one since. Then the player has to hear of that.
        await GameApp.Current.Waits.Seconds(SecondsForChange);
        await ServiceLocator.StorageManager.ValidateSession();
    }
}
