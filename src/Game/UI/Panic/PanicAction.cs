namespace Studio.Game;

/// <summary>What a button of the panic popup does.</summary>
public enum PanicAction
{
    Unknown,
    None,
    Restart,
    GoToStore,
    DeleteUserBlob,
}
