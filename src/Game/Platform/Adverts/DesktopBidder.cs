namespace Studio.Game;

/// <summary>Simulates a buyer that bids before the auction. Tests can set the response.</summary>
public sealed class DesktopBidder : IBidder
{
    public Bid Answer { get; set; } = new("bid");

    public bool Answers { get; set; } = true;

    /// <summary>The slots for which a bid was requested.</summary>
    public List<string> Asked { get; } = [];

    public Dictionary<string, string> Attributes { get; } = [];

    public void Start(string appId, bool isTest) { }

    public void SetAttribute(string name, string value) => Attributes[name] = value;

    public async Task<Bid> Ask(AdFormat format, string slot, int width, int height)
    {
        Asked.Add(slot);
        await GameApp.Current.Waits.Lasting.Milliseconds(300);
        return Answers ? Answer : await new TaskCompletionSource<Bid>().Task;
    }
}
