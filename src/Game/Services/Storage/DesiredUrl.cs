namespace Studio.Game;

/// <summary>A request for a signed URL of a blob.</summary>
/// <param name="Action">The access that the URL should grant.</param>
/// <param name="BlobId">Distinguishes blobs with the same name.</param>
/// <param name="SubjectId">The owner of the blob, if it isn't the player.</param>
public sealed record DesiredUrl(SignedUrlAction Action, string BlobName, string BlobId = "", string SubjectId = "")
{
    /// <summary>Identifies the matching URL in the reply.</summary>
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
