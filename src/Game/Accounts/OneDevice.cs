namespace Studio.Game;

/// <summary>One device at a time plays, the one on which the player has started the game last. The others are told at once.</summary>
internal static class OneDevice
{
    public static void Watch(ChatManager chat)
    {
        chat.OnCalledAway += () => HandOver(chat).WrapErrors();
        chat.OnRefused += () => ServiceLocator.StorageManager.ValidateSession().WrapErrors();
    }

    /// <summary>The other device waits for this save, until the line closes.</summary>
    private static async Task HandOver(ChatManager chat)
    {
        var simulation = ServiceLocator.SimulationManager;
        await simulation.Save();
        await ((simulation as LocalSimulationManager)?.RemoteSave ?? Task.CompletedTask);
        chat.TearDown();
        MainGame.Instance.OnStorageSessionInvalidated();
    }
}
