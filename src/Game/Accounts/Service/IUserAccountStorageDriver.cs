namespace Studio.Game;

/// <summary>Remembers on the device who plays.</summary>
public interface IUserAccountStorageDriver
{
    /// <summary>Gives null when nothing readable is there.</summary>
    LocalUserAccountState? LoadUserAccount();

    void SaveUserAccount(LocalUserAccountState state);

    void DeleteLocalState();
}
