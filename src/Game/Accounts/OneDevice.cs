namespace Studio.Game;

/// <summary>
/// Makes sure that only one device plays at a time: the one on which the player started the game last. Other devices are notified at once.
/// </summary>
internal static class OneDevice
{
    private const double SecondsForChange = 2;

    public static void Watch(ChatManager chat)
    {
        chat.OnCalledAway += () => HandOver(chat).WrapErrors();
        chat.OnRefused += () => ServiceLocator.StorageManager.ValidateSession().WrapErrors();
    }

    /// <summary>Saves what was played on this device and then closes the connection, which the other device is waiting for.</summary>
    private static async Task HandOver(ChatManager chat)
    {
        if (ServiceLocator.SimulationManager is LocalSimulationManager simulation)
        {
            await simulation.HandOver(tell: MainGame.Instance.OnStorageSessionInvalidated).UntilRestart();
        }

        chat.TearDown();

        // If the player's password has changed in the meantime, this check tells them.
        await GameApp.Current.Waits.Seconds(SecondsForChange);
        await ServiceLocator.StorageManager.ValidateSession();
    }
}
