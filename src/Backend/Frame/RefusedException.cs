namespace Studio.Backend;

/// <summary>A request that can't be done; the game gets the code.</summary>
internal sealed class RefusedException(int errorCode) : Exception("Refused with code " + errorCode)
{
    public int ErrorCode => errorCode;
}
