namespace Studio.Game;

/// <summary>
/// Stores the player's identity in a file and a backup copy. Without them, a player who never gave an e-mail address couldn't get back into the
/// account.
/// </summary>
public sealed class PersistentDataPathStorageDriver : IUserAccountStorageDriver
{
    internal const string FileName = "__identity.bin";

    private static KeptTwice Identity => new(Path.Combine(GameApp.Current.DataFolder, FileName));

    public LocalUserAccountState? LoadUserAccount() => Identity.Read(LocalUserAccountState.Parse);

    public void SaveUserAccount(LocalUserAccountState state) => Identity.Write(state.Serialize());

    public void DeleteLocalState() => Identity.Delete();
}
