/*
 * Serves id lookups in process: the request body holds one name per line, and the reply pairs each
 * with its id from the table, in the same order. Unknown names are added to the table as a side
 * effect.
 */
using System.Net;
using System.Text;

namespace Studio.Game;

/// <summary>Answers the compiler's requests for template ids from the project's own table, without a network.</summary>
public sealed class ContentIdService(ContentIdTable table) : HttpMessageHandler
{
    public const string Address = "https://content-ids.localhost/";

    protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken)
    {
        string names = request.Content is null ? "" : await request.Content.ReadAsStringAsync(cancellationToken);
        var answer = new StringBuilder();
        // Dropping empty entries keeps a trailing line feed from registering an empty name.
        foreach (string name in names.Split('\n', StringSplitOptions.RemoveEmptyEntries))
        {
            answer.Append(name).Append('\t').Append(table.GetOrAdd(name)).Append('\n');
        }

        return new HttpResponseMessage(HttpStatusCode.OK) { Content = new StringContent(answer.ToString()) };
    }
}
