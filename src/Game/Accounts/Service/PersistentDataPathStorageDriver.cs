namespace Studio.Game;

/// <summary>Keeps the identity in a file, and a copy of it: without them a player who never gave an address could not come back.</summary>
public sealed class PersistentDataPathStorageDriver : IUserAccountStorageDriver
{
    internal const string FileName = "__identity.bin";

    private static KeptTwice Identity => new(Path.Combine(GameApp.Current.DataFolder, FileName));

    public LocalUserAccountState? LoadUserAccount() => Identity.Read(LocalUserAccountState.Parse);

    public void SaveUserAccount(LocalUserAccountState state) => Identity.Write(state.Serialize());

    public void DeleteLocalState() => Identity.Delete();
}
