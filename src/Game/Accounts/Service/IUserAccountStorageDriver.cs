namespace Studio.Game;

/// <summary>Stores on the device which account is active.</summary>
public interface IUserAccountStorageDriver
{
    /// <summary>Returns null if there is no readable data.</summary>
    LocalUserAccountState? LoadUserAccount();

    void SaveUserAccount(LocalUserAccountState state);

    void DeleteLocalState();
}
