namespace Studio.Game;

/// <summary>A blob that the game wants an address for.</summary>
/// <param name="Action">What the address shall allow.</param>
/// <param name="BlobId">Which of its kind.</param>
/// <param name="SubjectId">Whose blob it is, when not the player's own.</param>
public sealed record DesiredUrl(SignedUrlAction Action, string BlobName, string BlobId = "", string SubjectId = "")
{
    /// <summary>Finds the answer to this wish among others.</summary>
    public string UrlRequestId { get; } = Guid.NewGuid().ToString();

    public Dictionary<string, object?> ToJsonDictionary()
    {
        var json = new Dictionary<string, object?> { ["BlobName"] = BlobName };
        if (BlobId.Length > 0)
        {
            json["BlobId"] = BlobId;
        }

        if (SubjectId.Length > 0)
        {
            json["SubjectId"] = SubjectId;
        }

        json["Action"] = Action.ToString();
        json["UrlRequestId"] = UrlRequestId;
        json["MetaData"] = new Dictionary<string, object?>();
        return json;
    }
}
