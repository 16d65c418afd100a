using System.Net;
using System.Text;
using Zerin.WebServices.V1.Interfaces;

namespace App.Activities.Books.Stack.Web;

/// <summary>Fields and files as a form is sent: plain while there are no files.</summary>
internal sealed record FormBody(string ContentType, byte[] Bytes)
{
    private const string Border = "----kivo-form-border";

    public static FormBody? Of(IWebRequest request)
    {
        if (request.BinaryData.Count > 0)
        {
            return WithFiles(request);
        }

        return request.Fields.Count == 0 ? null : new("application/x-www-form-urlencoded", Encoding.UTF8.GetBytes(
            string.Join('&', request.Fields.Select(static field => $"{WebUtility.UrlEncode(field.Key)}={WebUtility.UrlEncode(field.Value)}"))));
    }

    private static FormBody WithFiles(IWebRequest request)
    {
        using var body = new MemoryStream();
        foreach (var (name, value) in request.Fields)
        {
            Write($"--{Border}\r\nContent-Disposition: form-data; name=\"{name}\"\r\n\r\n{value}\r\n");
        }

        foreach (var (name, bytes) in request.BinaryData)
        {
            var file = request.BinaryNames.TryGetValue(name, out var given) ? $"; filename=\"{given}\"" : "";
            Write($"--{Border}\r\nContent-Disposition: form-data; name=\"{name}\"{file}\r\nContent-Type: application/octet-stream\r\n\r\n");
            body.Write(bytes);
            Write("\r\n");
        }

        Write($"--{Border}--\r\n");
        return new($"multipart/form-data; boundary={Border}", body.ToArray());

        void Write(string text) => body.Write(Encoding.UTF8.GetBytes(text));
    }
}
