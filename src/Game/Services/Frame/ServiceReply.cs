namespace Studio.Game;

/// <summary>What a service answered. A request that failed has a reply too, without success.</summary>
public class ServiceReply
{
    public bool Successful { get; set; }

    public int ErrorCode { get; set; }
}
