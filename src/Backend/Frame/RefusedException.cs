namespace Studio.Backend;

/// <summary>Thrown if a request can't be fulfilled. The game receives the code.</summary>
internal sealed class RefusedException(int errorCode) : Exception("Refused with code " + errorCode)
{
    public int ErrorCode => errorCode;
}
