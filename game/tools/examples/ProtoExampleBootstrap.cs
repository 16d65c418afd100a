using Kivo.Api;

namespace App.Examples.ProtobufExample;

/// <summary>A client of web services whose addresses are written by hand, for messages of one's own such as those of account_test.proto.</summary>
public sealed class ProtoExampleBootstrap
{
    private const string Scheme = "http://";
    private const string Domain = "127.0.0.1:8080"; // Where ./serve 8080 answers.
    private const string Path = "/ws/accounts/v1.0/rpc/";

    private readonly ApiData _apiData = new(new Dictionary<string, Resource>
    {
        ["account_update"] = new(Scheme, Domain, Path, "Account/CreateStatic/init", ""),
        ["group_get"] = new(Scheme, Domain, Path, "Group/Get/init", ""),
    });

    public Api Bootstrap() => new(_apiData);
}
