using Google.Protobuf;
using Kivo.Server.Store;

namespace Kivo.Server.Rpc;

/// <summary>
/// What an operation has to do before its turn, because it takes long and would hold up all others. The operation finds the
/// result in <see cref="Call.Proof"/>.
/// </summary>
internal delegate Task<string> SlowWork(Database database, string token, IMessage request);
