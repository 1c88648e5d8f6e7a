namespace Studio.Game;

/// <summary>The reply of a service. Failed requests return one too, without success.</summary>
public class ServiceReply
{
    public bool Successful { get; set; }

    public int ErrorCode { get; set; }
}
